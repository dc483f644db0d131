/*
 * Fills the rewards dialog with one row for each tier and one icon for each reward, then marks the
 * row that holds the player's rank. The rows are built at once, while the mark waits for the rank
 * to arrive.
 */
#include "client/main/leaderboards/LeaderboardRewardsDialog.h"
#include "client/widgets/resources/RewardView.h"
#include <fmt/format.h>

namespace Korvane::Client {

void LeaderboardRewardEntry::Initialize(const LeaderboardRewardTier& tier) {
    _ranks = tier.Ranks;
    const auto [lower, upper] = _ranks;
    // A range from 1 to 1 is shown as "1", one from 4 to 10 as "4-10".
    _rewardRankPosition->text = lower == upper ? fmt::format("{}", lower) : fmt::format("{}-{}", lower, upper);
    for (const auto& reward : tier.Rewards) {
        auto& icon = Copy(*_rewardTemplate, _rewardsContent);
        icon.SetActive(true);
        icon.Get<RewardView>()->Set(reward);
    }
}

void LeaderboardRewardsDialog::Init(const LeaderboardPresenter& presenter) {
    RegisterCloseButton(*_closeButton);
    RegisterCloseButton(*_goBackButton);
    const auto endTime = presenter.EventInstanceEndTime();
    _timerView->object().SetActive(endTime.has_value());
    if (endTime) _timerView->Initialize(*endTime);
    for (const auto& tier : presenter.GetRewardTiers()) {
        auto& row = Copy(*_entryTemplate, _content);
        row.SetActive(true);
        _entries.emplace_back(row.Get<LeaderboardRewardEntry>())->Initialize(tier);
    }
    // Comes last because the marking goes through `_entries`, which must be complete by then.
    MarkPlayerRank(presenter.GetCurrentPlayerRank());
}

Task<> LeaderboardRewardsDialog::MarkPlayerRank(Task<std::optional<double>> request) {
    // Without a rank the marks are left as they are.
    if (const auto rank = co_await request)
        for (const auto& entry : _entries) entry->SetPlayerRank(*rank);
}

} // namespace Korvane::Client
