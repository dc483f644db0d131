#pragma once

namespace Engine {

/// Makes the engine's own components and assets known to content. Each part of the engine adds its list; the world
/// calls it.
void RegisterEngine();
void RegisterUi();
void RegisterAnimation();
void RegisterStage();
void RegisterClocks();
void RegisterAudio();

} // namespace Engine
