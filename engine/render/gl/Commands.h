#pragma once
#include "engine/math/Color.h"
#include "engine/math/Math.h"

/// Commands on the bound target. Rectangles are in whole pixels.
namespace Engine::Gl {

/// Sets the state that never changes. Call it once for each context.
void SetUp();
void SetViewport(const Rect& pixels);
/// Limits the following draws to a rectangle.
void SetScissor(const Rect& pixels);
/// Clears colour and depth in a rectangle, which also becomes the scissor.
void Clear(const Rect& pixels, const Color& color);
/// Frees the memory of the shader compiler, which is set up again if it is needed.
void ReleaseCompiler();
/// Waits until all commands have been executed.
void Finish();

} // namespace Engine::Gl
