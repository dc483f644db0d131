#include "client/foundation/log/PerformanceTracker.h"
#include "client/foundation/log/ILog.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include <fmt/format.h>

namespace Korvane::Client {

struct RunningMeasurement {
    std::optional<Common::TimeSpan> start;
    static RunningMeasurement& Get() { return Engine::World::Get().Singleton<RunningMeasurement>(); }
};

void PerformanceTracker::Begin(const std::string& context) {
    auto& start = RunningMeasurement::Get().start;
    if (start) return;
    start = Common::DateTimeProvider::Current().Elapsed();
    Log::Instance().Info("<color=#cc6600>Begin -> " + context + "</color>");
}

void PerformanceTracker::End(const std::string& context) {
    const auto start = std::exchange(RunningMeasurement::Get().start, {});
    if (!start) return;
    const auto taken =
        std::chrono::floor<std::chrono::milliseconds>(Common::DateTimeProvider::Current().Elapsed() - *start);
    Log::Instance().Info(
        fmt::format("<color=#cc6600>End-> {}</color> <color=#00cc66>[{}ms]</color>", context, taken.count()));
}

} // namespace Korvane::Client
