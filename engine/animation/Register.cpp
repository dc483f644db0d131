#include "engine/assets/Register.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/Signals.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/Types.h"

namespace Engine {

void RegisterAnimation() {
    ComponentTypes::Add<TimelinePlayer>();
    ComponentTypes::Add<Animator>();
    ComponentTypes::Add<SignalReceiver>();
    AssetTypes::Add<Timeline>();
    AssetTypes::Add<Track>();
    AssetTypes::Add<Signal>();
    AssetTypes::Add<SignalClip>();
    AssetTypes::Add<CallClip>();
    AssetTypes::Add<AnimatorController>();
}

} // namespace Engine
