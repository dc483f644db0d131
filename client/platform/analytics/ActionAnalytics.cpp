#include "client/platform/analytics/ActionAnalytics.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

SessionAnalyticsController::SessionAnalyticsController(ISessionAnalytics& sessionAnalytics) {
    auto& world = Engine::World::Get();
    _paused = world.Paused.Subscribe([&] { sessionAnalytics.LogSessionEnded(); });
    _resumed = world.Resumed.Subscribe([&] { sessionAnalytics.LogSessionStarted(); });
    _quit = world.Quit.Subscribe([&] { sessionAnalytics.LogSessionEnded(); });
}

} // namespace Korvane::Client
