#pragma once
#include "client/main/quests/DailyQuestService.h"
#include "common/events/SignalBus.h"
#include <set>

namespace Korvane::Client {
class DailyQuestAnalytics;
class IResourceFacade;
class IUiService;

/// Collects a quest's reward. A claim that was sent is finished whatever becomes of the dialog.
class DailyQuestClaimService : public Service {
public:
    DailyQuestClaimService(DailyQuestService& quests, IResourceFacade& resources, DailyQuestAnalytics& analytics,
                           IUiService& uiService, ISignalBusAdapter& signalBus)
        : _quests(quests), _resources(resources), _analytics(analytics), _uiService(uiService), _signalBus(signalBus) {}

    /// Claims, stores the balances and shows the rewards. Does nothing for a quest that is not claimable or whose claim
    /// is running.
    Task<> ClaimAsync(std::string questId);

private:
    DailyQuestService& _quests;
    IResourceFacade& _resources;
    DailyQuestAnalytics& _analytics;
    IUiService& _uiService;
    ISignalBusAdapter& _signalBus;
    std::set<std::string> _running;
};

} // namespace Korvane::Client
