#pragma once

namespace Engine {

class World;

/// Polls SDL for touch, mouse, keyboard and window events.
void PollSystemEvents(World& world);

} // namespace Engine
