#pragma once
#include "client/store/battlepass/tiers/BattlePassListItemData.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

class BattlePassAnalytics;
class IResourceFacade;
class IUiService;

/// Claims a reward of the pass behind a spinner, and shows it.
class BattlePassRewardClickedCommand : public Service {
public:
    BattlePassRewardClickedCommand(BattlePassService& battlePassService, BattlePassAnalytics& analytics,
                                   IResourceFacade& resourceFacade, IUiService& uiService)
        : _battlePassService(battlePassService), _analytics(analytics), _resourceFacade(resourceFacade),
          _uiService(uiService) {}

    /// Does nothing while another claim runs, or if the reward can't be claimed now.
    Task<> Execute(std::size_t index, bool isPremium);

private:
    BattlePassService& _battlePassService;
    BattlePassAnalytics& _analytics;
    IResourceFacade& _resourceFacade;
    IUiService& _uiService;
    bool _isClaiming = false;
};

} // namespace Korvane::Client
