/*
 * Turns a reward tier into a row: its rank range as text, a copied widget for each reward, and a
 * mark for the player's position. The row keeps the tier because the position comes in a later
 * call.
 */
#include "client/main/leaderboards/dialogs/LeaderboardRewardEntry.h"
#include "client/services/resources/ResourceAssets.h"
#include <fmt/format.h>

namespace Korvane::Client {

std::string LeaderboardRewardTier::RankText() const {
    if (!UpperPosition) return fmt::format("{}+", LowerPosition);
    // Without this case a tier for rank 1 alone would read "1-1".
    if (*UpperPosition == LowerPosition) return fmt::format("{}", LowerPosition);
    return fmt::format("{}-{}", LowerPosition, *UpperPosition);
}

void LeaderboardReward::Initialize(const std::string& gameResourceIconId, std::int64_t amount) {
    _icon->sprite = LoadResourceIcon(gameResourceIconId);
    _amount->text = std::to_string(amount);
}

void LeaderboardRewardEntry::Initialize(LeaderboardRewardTier tier) {
    _tier = std::move(tier);
    _rewardRankPosition->text = _tier.RankText();
    for (const auto& [icon, amount] : _tier.Rewards)
        Copy(_leaderboardRewardTemplate->object(), _rewardsContent).Get<LeaderboardReward>()->Initialize(icon, amount);
}

void LeaderboardRewardEntry::SetCurrentPlayerPosition(std::optional<double> position) {
    // An absent position hides the mark. Both bounds belong to the tier: with 2 to 10, positions 2
    // and 10 show it and 11 does not.
    _youAreHereMark->SetActive(position && _tier.Contains(*position));
}

} // namespace Korvane::Client
