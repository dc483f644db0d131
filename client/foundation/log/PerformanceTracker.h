#pragma once
#include <string>

namespace Korvane::Client {

/// Logs how long an operation takes. Only one measurement runs at a time.
struct PerformanceTracker {
    static void Begin(const std::string& context);
    static void End(const std::string& context);
};

} // namespace Korvane::Client
