#pragma once
#include <string>

namespace Korvane::Client {

/// Logs how long an operation takes. Each context has its own stopwatch, which a second `Begin` does not restart.
/// Not used by the app.
struct PerformanceTracker {
    static void Begin(const std::string& context);
    static void End(const std::string& context);
};

} // namespace Korvane::Client
