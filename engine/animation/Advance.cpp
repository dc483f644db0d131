#include "engine/animation/animator/Animator.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/frame/FrameSteps.h"
#include "engine/stage/VirtualCamera.h"

namespace Engine {

void AdvanceAnimations(World& world) {
    Animator::AdvanceAll(world);
    TimelinePlayer::AdvanceAll(world);
    CameraBrain::AdvanceAll(world);
}

} // namespace Engine
