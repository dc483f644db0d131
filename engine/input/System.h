#pragma once

namespace Engine {

class World;

/// Takes up what the system reports: fingers, mouse, keys, and what happens to the window.
void TakeSystemEvents(World& world);

} // namespace Engine
