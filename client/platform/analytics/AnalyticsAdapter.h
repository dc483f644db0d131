#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"

namespace Korvane::Client {
class AnalyticsEventScheduler;
class IPlayerProfileEventFactory;

/// Adds the player profile parameters to each event and queues it in the scheduler.
class AnalyticsAdapter : public IAnalyticsAdapter {
public:
    AnalyticsAdapter(AnalyticsEventScheduler& scheduler, const IPlayerProfileEventFactory& playerProfileEventFactory)
        : _scheduler(scheduler), _playerProfileEventFactory(playerProfileEventFactory) {}

protected:
    void Log(std::string_view name, AnalyticsParameters parameters) override;

private:
    AnalyticsEventScheduler& _scheduler;
    const IPlayerProfileEventFactory& _playerProfileEventFactory;
};

} // namespace Korvane::Client
