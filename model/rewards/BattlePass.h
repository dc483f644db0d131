#pragma once
#include "model/resources/Resource.h"

namespace Korvane::Model {

/// A calendar month.
struct BattlePassSeason {
    int Year = 0, Month = 0;
};
BOOST_DESCRIBE_STRUCT(BattlePassSeason, (), (Year, Month))

DateTime StartDate(const BattlePassSeason& season);

struct BattlePassReward {
    int ScoreRequired = 0; // cumulative
    std::optional<ResourceQuantity> FreeReward, PremiumReward;
};
BOOST_DESCRIBE_STRUCT(BattlePassReward, (), (ScoreRequired, FreeReward, PremiumReward))

struct BattlePass : RepositoryItemBase<std::string> {
    std::string Name;
    BattlePassSeason ValidFor;
    std::vector<BattlePassReward> Rewards;
};
BOOST_DESCRIBE_STRUCT(BattlePass, (RepositoryItemBase<std::string>), (Name, ValidFor, Rewards))

/// The pass of the date's month, or null.
std::shared_ptr<const BattlePass> ByDate(const std::vector<std::shared_ptr<const BattlePass>>& passes, DateTime date);

struct BattlePassClaimResults {
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources;
};
BOOST_DESCRIBE_STRUCT(BattlePassClaimResults, (), (AffectedResources))

} // namespace Korvane::Model
