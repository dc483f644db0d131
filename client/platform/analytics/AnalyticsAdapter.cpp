#include "client/platform/analytics/AnalyticsAdapter.h"
#include "client/foundation/text/Presentation.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/platform/analytics/PlayerProfileEvent.h"
#include "common/tasks/MainQueue.h"

namespace Korvane::Client {

static void Join(AnalyticsParameters& parameters, const AnalyticsParameters& profile) {
    for (const auto& [name, value] : profile) {
        if (parameters.contains(name)) throw ArgumentException("An event says \"" + name + "\" of its own.");
        parameters[name] = value;
    }
}

void AnalyticsAdapter::Log(std::string_view name, AnalyticsParameters parameters) {
    MainQueue::RunHere([this, name = ToSnakeCase(name), parameters = std::move(parameters)]() mutable {
        GuardAnalytics([&] {
            Join(parameters, EventPropertiesConverter::Convert(_playerProfileEventFactory.Create()));
            _scheduler.ScheduleEventLogging(name, parameters);
        });
    });
}

} // namespace Korvane::Client
