#pragma once
#include "client/platform/analytics/IAnalyticsAdapter.h"

namespace Korvane::Client {
class AnalyticsEventScheduler;
class PlayerProfileEventFactory;

/// Adds to each event what is known of the player, and hands it to those that send.
class AnalyticsAdapter : public IAnalyticsAdapter {
public:
    AnalyticsAdapter(AnalyticsEventScheduler& scheduler, const PlayerProfileEventFactory& playerProfileEventFactory)
        : _scheduler(scheduler), _playerProfileEventFactory(playerProfileEventFactory) {}

protected:
    void Log(std::string_view name, AnalyticsParameters parameters) override;

private:
    AnalyticsEventScheduler& _scheduler;
    const PlayerProfileEventFactory& _playerProfileEventFactory;
};

} // namespace Korvane::Client
