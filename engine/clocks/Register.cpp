#include "engine/assets/Register.h"
#include "engine/assets/Types.h"
#include "engine/clocks/ClockTimeline.h"
#include "engine/clocks/Timekeeper.h"

namespace Engine {

void RegisterClocks() {
    ComponentTypes::Add<Timekeeper>();
    ComponentTypes::Add<ClockTimeline>();
}

} // namespace Engine
