#include "engine/assets/Register.h"
#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/assets/Types.h"
#include "engine/clocks/Timekeeper.h"
#include "engine/clocks/TimelineWrapper.h"
#include "engine/stage/ParticleSystem.h"

namespace Engine {

void RegisterClocks() {
    ComponentTypes::Add<Timekeeper>();
    ComponentTypes::Add<LocalClock>();
    ComponentTypes::Add<TimelineWrapper>();
}

} // namespace Engine
