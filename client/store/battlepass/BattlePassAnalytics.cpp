#include "client/store/battlepass/BattlePassAnalytics.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

void BattlePassAnalytics::LogBattlePassRewardClaimed(const BattlePassRewardClaimedEvent& reward) {
    _analytics.LogEvent("battlepass_reward_claimed", reward);
}

void BattlePassAnalytics::LogBattlePassVisit(const std::string& location) {
    _analytics.LogEvent("battlepass_visit", BattlePassVisitEvent{VerifyNotEmpty(location, "location")});
}

} // namespace Korvane::Client
