#pragma once

namespace Engine {

/// Registers the engine's component and asset types for use in content. Called by `World`'s constructor.
void RegisterEngine();
void RegisterRendering();
void RegisterUi();
void RegisterAnimation();
void RegisterStage();
void RegisterClocks();
void RegisterAudio();

} // namespace Engine
