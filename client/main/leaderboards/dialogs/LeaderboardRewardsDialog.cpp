/*
 * Shows a row for each reward tier and passes the player's rank on to the rows. Init registers the
 * two closing buttons and then hands the dialog to its presenter, which calls back with the end
 * time, the tiers and the rank.
 */
#include "client/main/leaderboards/dialogs/LeaderboardRewardsDialog.h"

namespace Korvane::Client {

void LeaderboardRewardsDialog::Init() {
    RegisterCloseButton(*_closeButton);
    RegisterCloseButton(*_goBackButton);
    _presenter->Initialize(*this);
}

void LeaderboardRewardsDialog::SetTimer(std::optional<DateTime> endTime) {
    _timerView->object().SetActive(endTime.has_value());
    if (endTime) _timerView->Initialize(*endTime);
}

// Rows are appended, so a second call would show the tiers twice.
void LeaderboardRewardsDialog::LoadRewards(const std::vector<LeaderboardRewardTier>& rewards) {
    for (const auto& tier : rewards) {
        auto& row = Copy(_leaderboardRewardEntryTemplate->object(), _leaderboardRewardEntryParent);
        _entries.emplace_back(row.Get<LeaderboardRewardEntry>())->Initialize(tier);
    }
}

void LeaderboardRewardsDialog::SetCurrentPlayerRank(std::optional<double> rank) {
    for (const auto& entry : _entries) entry->SetCurrentPlayerPosition(rank);
}

} // namespace Korvane::Client
