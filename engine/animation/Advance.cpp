#include "engine/animation/Animator.h"
#include "engine/animation/TimelinePlayer.h"
#include "engine/frame/Steps.h"
#include "engine/stage/VirtualCamera.h"

namespace Engine {

void AdvanceAnimations(World& world) {
    Animator::AdvanceAll(world);
    TimelinePlayer::AdvanceAll(world);
    CameraBrain::AdvanceAll(world);
}

} // namespace Engine
