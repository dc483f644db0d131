#pragma once
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Client {
class IAnalyticsAdapter;
struct BattlePassRewardData;

struct BattlePassRewardClaimedEvent {
    int Index = 0;            // of the tier
    std::string ItemCategory; // "premium" if the player owns the pass, else "free"
    int Stars = 0;            // between the tier before and this one
    std::string RewardType;   // id of the resource
    int RewardAmount = 0;
};
BOOST_DESCRIBE_STRUCT(BattlePassRewardClaimedEvent, (), (Index, ItemCategory, Stars, RewardType, RewardAmount))

struct BattlePassRewardClaimedEventFactory {
    /// Throws an ArgumentNullException for an absent reward.
    static BattlePassRewardClaimedEvent Create(const BattlePassRewardData& itemData);
};

struct BattlePassVisitEvent {
    std::string Location; // from where the player came
};
BOOST_DESCRIBE_STRUCT(BattlePassVisitEvent, (), (Location))

class BattlePassAnalytics {
public:
    explicit BattlePassAnalytics(IAnalyticsAdapter& analytics) : _analytics(analytics) {}

    void LogBattlePassRewardClaimed(const BattlePassRewardData& itemData);
    /// Throws an ArgumentException without a location.
    void LogBattlePassVisit(const std::string& location);

private:
    IAnalyticsAdapter& _analytics;
};

} // namespace Korvane::Client
