/*
 * Measures named operations: `Begin` stores the clock's reading under the context, and `End` takes
 * it out and logs the difference. Both write at Info level to the global log, which starts at
 * Error and so drops them until its level is lowered.
 */
#include "client/foundation/log/PerformanceTracker.h"
#include "client/foundation/log/ILog.h"
#include "common/tasks/Clock.h"
#include "engine/frame/World.h"
#include <fmt/format.h>
#include <map>

namespace Korvane::Client {

struct RunningMeasurements {
    std::map<std::string, Common::TimeSpan> starts; // by context
    static RunningMeasurements& Get() { return Engine::World::Get().Singleton<RunningMeasurements>(); }
};

void PerformanceTracker::Begin(const std::string& context) {
    // `emplace` keeps an existing start and then reports false, so a repeated `Begin` logs
    // nothing.
    if (RunningMeasurements::Get().starts.emplace(context, Common::DateTimeProvider::Current().Elapsed()).second)
        Log::Instance().Info("<color=#cc6600>Begin -> " + context + "</color>");
}

void PerformanceTracker::End(const std::string& context) {
    // Taking the entry out lets the context begin anew.
    const auto start = RunningMeasurements::Get().starts.extract(context);
    if (!start) return;
    const auto taken =
        std::chrono::floor<std::chrono::milliseconds>(Common::DateTimeProvider::Current().Elapsed() - start.mapped());
    Log::Instance().Info(
        fmt::format("<color=#cc6600>End-> {}</color> <color=#00cc66>[{}ms]</color>", context, taken.count()));
}

} // namespace Korvane::Client
