/*
 * Moves each logged event to the main queue, merges in the player's profile and hands the result
 * to the scheduler.
 */
#include "client/platform/analytics/AnalyticsAdapter.h"
#include "client/foundation/text/Presentation.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/platform/analytics/PlayerProfileEvent.h"
#include "common/tasks/MainQueue.h"

namespace Korvane::Client {

static void AddProfileParameters(AnalyticsParameters& parameters, const AnalyticsParameters& profile) {
    for (const auto& [name, value] : profile) {
        // Refuses to overwrite: the exception reaches GuardAnalytics in Log, becomes a warning,
        // and the event is not queued.
        if (parameters.contains(name))
            throw ArgumentException("The event parameter \"" + name + "\" clashes with a profile parameter.");
        parameters[name] = value;
    }
}

void AnalyticsAdapter::Log(std::string_view name, AnalyticsParameters parameters) {
    // The view becomes an owned string before posting, as its text may be gone when the task runs.
    MainQueue::RunOrPost([this, name = ToSnakeCase(name), parameters = std::move(parameters)]() mutable {
        GuardAnalytics([&] {
            AddProfileParameters(parameters, EventPropertiesConverter::Convert(_playerProfileEventFactory.Create()));
            _scheduler.ScheduleEventLogging(name, parameters);
        });
    });
}

} // namespace Korvane::Client
