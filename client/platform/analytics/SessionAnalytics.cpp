#include "client/platform/analytics/SessionAnalytics.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

SessionAnalyticsController::SessionAnalyticsController(ISessionAnalytics& sessionAnalytics,
                                                       AnalyticsEventScheduler& scheduler) {
    auto& world = Engine::World::Get();
    const auto end = [&] {
        sessionAnalytics.LogSessionEnded();
        scheduler.Flush();
    };
    _paused = world.Paused.Subscribe(end);
    _resumed = world.Resumed.Subscribe([&] { sessionAnalytics.LogSessionStarted(); });
    _quit = world.Quit.Subscribe(end);
}

} // namespace Korvane::Client
