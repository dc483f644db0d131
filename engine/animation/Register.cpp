#include "engine/assets/Register.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/assets/Types.h"

namespace Engine {

void RegisterAnimation() {
    ComponentTypes::Add<TimelinePlayer>();
    AssetTypes::Add<Timeline>();
    AssetTypes::Add<Track>();
}

} // namespace Engine
