#pragma once
#include <chrono>
#include <string>
#include <vector>

namespace Engine {

/// The processor time that the calling thread has used.
std::chrono::nanoseconds ThreadTime();

/// What benchmarks and tests want to know of the renderer. The figures add up until they are reset.
struct RenderProfile {
    static RenderProfile& Get();
    int pictures = 0;  // that the window has shown
    int lateDraws = 0; // left out of them, because their raster was not ready
    /// Shaders that were drawn with kinds of textures that they had not been warmed up with, so that the driver may
    /// have compiled them in the middle of a frame. Each entry has the line that the shader lacks.
    std::vector<std::string> coldVariants;
};

} // namespace Engine
