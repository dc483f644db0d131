#include "client/store/battlepass/BattlePassAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/store/battlepass/tiers/BattlePassListItemData.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

BattlePassRewardClaimedEvent BattlePassRewardClaimedEventFactory::Create(const BattlePassRewardData& itemData) {
    if (!itemData.Reward) throw ArgumentNullException("itemData");
    return {.Index = itemData.Index,
            .ItemCategory = itemData.HasPurchasedBattlePass ? "premium" : "free",
            .Stars = itemData.ScoreRequiredForReward,
            .RewardType = itemData.Reward->ResourceId,
            .RewardAmount = itemData.Reward->Quantity};
}

void BattlePassAnalytics::LogBattlePassRewardClaimed(const BattlePassRewardData& itemData) {
    _analytics.LogEvent("battlepass_reward_claimed", BattlePassRewardClaimedEventFactory::Create(itemData));
}

void BattlePassAnalytics::LogBattlePassVisit(const std::string& location) {
    _analytics.LogEvent("battlepass_visit", BattlePassVisitEvent{VerifyNotEmpty(location, "location")});
}

} // namespace Korvane::Client
