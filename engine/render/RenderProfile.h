#pragma once
#include <chrono>

namespace Engine {

/// The processor time that the calling thread has used.
std::chrono::nanoseconds ThreadTime();

/// What benchmarks want to know of the renderer. The figures add up until they are reset.
struct RenderProfile {
    static RenderProfile& Get();
    int lateDraws = 0; // left out, because their raster was not ready
};

} // namespace Engine
