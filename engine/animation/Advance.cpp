#include "engine/animation/TimelinePlayer.h"
#include "engine/frame/Steps.h"

namespace Engine {

void AdvanceAnimations(World& world) { TimelinePlayer::AdvanceAll(world); }

} // namespace Engine
