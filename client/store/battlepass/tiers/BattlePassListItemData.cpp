/*
 * Turns the reward list of the pass and the player's score into the data that the tier views show.
 * The requirements in the pass count from zero, whereas a tier gets only its span beyond the tier
 * before. The loop looks back at the tier it added last, so it depends on the rewards being in
 * ascending order of score.
 */
#include "client/store/battlepass/tiers/BattlePassListItemData.h"
#include "client/services/battlepass/BattlePassService.h"
#include <algorithm>
#include <fmt/format.h>

namespace Korvane::Client {

// A tier with a span of 0 counts as full, which also keeps the division from having a zero below.
float BattlePassListItemData::Progress() const {
    return ScoreRequiredForReward > 0 ? float(ScoreAcquiredTowardsReward) / float(ScoreRequiredForReward) : 1;
}

std::string BattlePassListItemData::ProgressText() const {
    return fmt::format("{0}/{1}", ScoreAcquiredTowardsReward, ScoreRequiredForReward);
}

std::vector<BattlePassListItemData> GetBattlePassTiers(const BattlePassService& service) {
    const auto pass = service.GetCurrentBattlePass();
    if (!pass) return {};
    const auto score = service.GetScore();
    std::vector<BattlePassListItemData> tiers;
    int previousRequirement = 0;
    for (const auto& reward : pass->Rewards) {
        // With requirements of 30 and 60 and a score of 57, the second tier has a span of 60 - 30
        // = 30 and 57 - 30 = 27 acquired. A requirement below the previous one gives a span of 0.
        const int index = int(tiers.size()), span = std::max(0, reward.ScoreRequired - previousRequirement);
        const bool isCompleted = score >= reward.ScoreRequired;
        const auto rewardData = [&](bool isPremium) {
            return BattlePassRewardData{.Reward = isPremium ? reward.PremiumReward : reward.FreeReward,
                                        .Index = index,
                                        .ScoreRequiredForReward = span,
                                        .IsPremium = isPremium,
                                        .IsCompleted = isCompleted,
                                        .HasPurchasedBattlePass = service.OwnsBattlePass(),
                                        .HasBeenClaimed =
                                            std::ranges::count(service.GetCollectedRewards(isPremium), index) > 0};
        };
        // A tier learns only here whether the next one is reached. This has to precede the push,
        // after which back() is the new tier. The last tier keeps false.
        if (index > 0) tiers.back().IsNextCompleted = isCompleted;
        tiers.push_back(
            {.Free = rewardData(false),
             .Premium = rewardData(true),
             .Index = index,
             .IsCompleted = isCompleted,
             .IsPreviousCompleted = index == 0 || tiers.back().IsCompleted,
             .IsLast = index + 1 == std::ssize(pass->Rewards),
             .ScoreRequiredForReward = span,
             .ScoreAcquiredTowardsReward = int(std::clamp<std::int64_t>(score - previousRequirement, 0, span))});
        previousRequirement = reward.ScoreRequired;
    }
    return tiers;
}

} // namespace Korvane::Client
