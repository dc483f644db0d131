#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/stage/ParticleSystem.h"

/// Drives a nested effect from a clip: it follows the clip's time, including pauses and speed, and stops with the clip.
namespace Engine {

std::unique_ptr<ClipBehaviour> Drive(TimelinePlayer& player);
/// Deterministic: the same clip time always gives the same particles.
std::unique_ptr<ClipBehaviour> Drive(ParticleSystem& particles, unsigned seed);

/// Forwards each hook to all the behaviours, in order.
std::unique_ptr<ClipBehaviour> Combine(std::vector<std::unique_ptr<ClipBehaviour>> behaviours);

} // namespace Engine
