#include "engine/animation/TimelinePlayer.h"
#include "engine/frame/Steps.h"
#include "engine/stage/VirtualCamera.h"

namespace Engine {

void AdvanceAnimations(World& world) {
    TimelinePlayer::AdvanceAll(world);
    CameraBrain::AdvanceAll(world);
}

} // namespace Engine
