#pragma once
#include "model/rewards/BattlePass.h"

namespace Korvane::Client {

class BattlePassService;

/// One reward of one tier.
struct BattlePassRewardData {
    std::optional<Model::ResourceQuantity> Reward;
    int Index = 0, ScoreRequiredForReward = 0;
    bool IsPremium = false, IsCompleted = false, HasPurchasedBattlePass = false, HasBeenClaimed = false;

    bool ShouldBeLocked() const { return !IsCompleted || (IsPremium && !HasPurchasedBattlePass); }
    /// An absent reward counts as claimed.
    bool IsSettled() const { return !Reward || HasBeenClaimed; }
    bool IsClaimable() const { return !ShouldBeLocked() && !IsSettled(); }
};

/// One tier, as the player stands towards it.
struct BattlePassListItemData {
    BattlePassRewardData Free, Premium;
    int Index = 0;
    bool IsCompleted = false, IsNextCompleted = false, IsPreviousCompleted = true, IsLast = false;
    int ScoreRequiredForReward = 0;     // beyond the previous tier
    int ScoreAcquiredTowardsReward = 0; // from 0 to the above

    bool IsClaimable() const { return Free.IsClaimable() || Premium.IsClaimable(); }
    /// Nothing is left to claim on the tracks that the player has.
    bool IsSettled() const { return Free.IsSettled() && (!Premium.HasPurchasedBattlePass || Premium.IsSettled()); }
    float Progress() const;
    /// "27/30"
    std::string ProgressText() const;
};

/// The tiers of this month's pass; empty without one.
std::vector<BattlePassListItemData> GetBattlePassTiers(const BattlePassService& service);

} // namespace Korvane::Client
