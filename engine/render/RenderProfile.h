#pragma once
#include <chrono>

namespace Engine {

/// The processor time that the calling thread has used.
std::chrono::nanoseconds ThreadTime();

/// What benchmarks want to know of the renderer. The figures add up until they are reset.
struct RenderProfile {
    static RenderProfile& Get();
    bool enabled = false; // whether time is measured
    /// The main thread's processor time in the graphics driver. A software driver spends it on a graphics card's work
    /// too: vertices, binning and waking its threads.
    std::chrono::nanoseconds submitTime{0};
    int lateDraws = 0; // left out, because their raster was not ready

    /// Adds to `submitTime` for as long as it lives.
    class Submitting {
    public:
        Submitting() { Add(-1); }
        ~Submitting() { Add(1); }
        Submitting(const Submitting&) = delete;

    private:
        static void Add(int sign);
    };
};

} // namespace Engine
