#pragma once
#include <chrono>

namespace Engine {

/// The processor time that the calling thread has used.
std::chrono::nanoseconds ThreadTime();

/// Adds up the main thread's processor time in the graphics driver, for benchmarks. A software driver spends it on a
/// graphics card's work too: vertices, binning and waking its threads.
struct SubmitTimer {
    static SubmitTimer& Get();
    bool enabled = false;
    std::chrono::nanoseconds total{0};

    /// Counts for as long as it lives.
    class Scope {
    public:
        Scope() { Add(-1); }
        ~Scope() { Add(1); }
        Scope(const Scope&) = delete;

    private:
        static void Add(int sign);
    };
};

} // namespace Engine
