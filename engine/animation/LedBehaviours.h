#pragma once
#include "engine/animation/TimelinePlayer.h"
#include "engine/stage/ParticleSystem.h"

/// For clips that bring an effect with a life of its own: it follows the clip's time, with its pauses and its speed,
/// and ends with the clip.
namespace Engine {

std::unique_ptr<ClipBehaviour> Lead(TimelinePlayer& player);
/// The same particles whenever the clip shows the same moment.
std::unique_ptr<ClipBehaviour> Lead(ParticleSystem& particles, unsigned seed);

/// Does what all of them do, in their order.
std::unique_ptr<ClipBehaviour> Together(std::vector<std::unique_ptr<ClipBehaviour>> behaviours);

} // namespace Engine
