/*
 * Resolves the leaderboard context, sets the dialog's timer and converts the board's tiers into
 * rows to display. The rows go out first, and the player's rank follows after an asynchronous
 * read.
 */
#include "client/main/leaderboards/dialogs/LeaderboardRewardsPresenter.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardsDialog.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/resources/IResourceFacade.h"

namespace Korvane::Client {

void LeaderboardRewardsPresenter::Initialize(LeaderboardRewardsDialog& view) {
    _view = view;
    const auto context = _contextResolver.Resolve();
    view.SetTimer(context.EndTime);
    // Without a board the dialog gets no rows, but its timer has been set either way.
    if (context.Board) LoadRewards(*context.Board);
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): services live as long as the app
Task<> LeaderboardRewardsPresenter::LoadRewards(IEventLeaderboardService& board) {
    std::vector<LeaderboardRewardTier> tiers;
    for (const auto& tier : board.GetRewards()) tiers.push_back(Describe(tier));
    _view->LoadRewards(tiers);
    const auto rank = co_await board.GetCurrentPlayerRank();
    // The dialog may have closed during the wait.
    if (_view) _view->SetCurrentPlayerRank(rank);
}

// An interval from 2 to 10 whose loot table has two items becomes a tier from 2 to 10 with two
// rewards, each showing the item's maximum amount. A tier without a table keeps its ranks and gets
// an empty reward list.
LeaderboardRewardTier LeaderboardRewardsPresenter::Describe(const Model::RewardTier& tier) const {
    LeaderboardRewardTier described{tier.Interval.LowerBound, tier.Interval.UpperBound, {}};
    if (const auto table = _lootTableService.Get(tier.LootTableId))
        for (const auto& item : table->Items)
            described.Rewards.push_back({_resources.Get(item.ResourceId).Blueprint->IconAssetPath, item.MaxAmount});
    return described;
}

} // namespace Korvane::Client
