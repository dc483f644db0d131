#pragma once
#include "client/services/quests/DailyQuestService.h"
#include "common/events/SignalBus.h"
#include <map>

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

    /// Claims, stores the balances and shows the rewards. False, and nothing is sent, for a quest that is not
    /// claimable. While a quest's claim runs, that claim is returned.
    Task<bool> ClaimAsync(const std::string& questId);
    bool IsClaiming(const std::string& questId) const;

private:
    Task<bool> Claim(std::string questId);

    DailyQuestService& _quests;
    IResourceFacade& _resources;
    DailyQuestAnalytics& _analytics;
    IUiService& _uiService;
    ISignalBusAdapter& _signalBus;
    std::map<std::string, Task<bool>> _latestClaims; // by quest
};

} // namespace Korvane::Client
