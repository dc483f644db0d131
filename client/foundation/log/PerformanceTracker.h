#pragma once
#include <string>

namespace Korvane::Client {

/// Writes into the log how long something takes, one thing at a time.
struct PerformanceTracker {
    static void Begin(const std::string& context);
    static void End(const std::string& context);
};

} // namespace Korvane::Client
