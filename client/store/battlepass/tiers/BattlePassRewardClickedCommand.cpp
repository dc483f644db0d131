/*
 * Claims one reward, then logs it, books the resources and opens the rewards screen, in that
 * order.
 */
#include "client/store/battlepass/tiers/BattlePassRewardClickedCommand.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/heroes/rewards/RewardsViewState.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/store/battlepass/BattlePassAnalytics.h"
#include "common/tasks/ScopedFlag.h"

namespace Korvane::Client {

Task<> BattlePassRewardClickedCommand::Execute(std::size_t index, bool isPremium) {
    // Built afresh, so a click on an outdated view is judged by the present state. `data` below
    // refers into this list, which therefore has to live until the end.
    const auto tiers = GetBattlePassTiers(_battlePassService);
    if (index >= tiers.size()) co_return;
    const auto& data = isPremium ? tiers[index].Premium : tiers[index].Free;
    if (!data.IsClaimable() || _isClaiming) co_return;
    const ScopedFlag claiming(_isClaiming);

    // Optional, so that the spinner can end before the rewards screen opens. If the claim throws,
    // nothing is logged or shown.
    std::optional<UiBaseDisplay> spinner(UiId::ShortSpinnerOverlay);
    const auto result = co_await _battlePassService.CollectReward(data.Index, isPremium);
    spinner.reset();
    _analytics.LogBattlePassRewardClaimed(data); // with the balances from before the claim
    _resourceFacade.UpdateWithResults(result.AffectedResources, AnalyticsEventSource::BattlePass);
    _uiService.CreateAndShow(UiId::RewardsScreen, RewardsViewState{.Rewards = {*data.Reward}});
}

} // namespace Korvane::Client
