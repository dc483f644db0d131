#pragma once
#include "client/services/progression/HeroProgression.h"
#include "model/heroes/ProgressionConfigs.h"

namespace Korvane::Client {

/// Raises a hero's star rank for that hero's tokens.
class Promotion : public HeroProgression {
public:
    Promotion(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);

    /// The cost of that star rank; null if the rarity has no such rank.
    const StarRatingRequirement* GetStarRatingRequirement(HeroRarity rarity, int stars) const;
    const StarRatingRequirement* GetNextStarRatingRequirement(HeroRarity rarity, int currentStars) const {
        return GetStarRatingRequirement(rarity, CalculateNextStarRank(currentStars));
    }
    int CalculateNextStarRank(int stars) const { return stars + 1; }
    /// False without a next star rank.
    static bool CanPromote(const StarRatingRequirement* next, std::int64_t tokens) {
        return next && tokens >= next->TokensToUnlock;
    }
    bool CanPromote(HeroRarity rarity, int currentStars, std::int64_t tokens) const {
        return CanPromote(GetNextStarRatingRequirement(rarity, currentStars), tokens);
    }
    /// Uses the player's token balance. False for a locked hero.
    bool CanPromote(const CharacterModel& hero) const;
    /// Throws an ArgumentException when there is no next star.
    std::int64_t GetTokensNeededForNextStarRank(HeroRarity rarity, int currentStars) const;
    bool IsAtMaxStars(const CharacterModel& hero) const;
    /// Does nothing when the player can't pay.
    Task<> Promote(const std::shared_ptr<CharacterModel>& hero) const { return JoinOrStart(hero); }

private:
    Task<> Upgrade(std::shared_ptr<CharacterModel> hero) const override;

    std::shared_ptr<const StarRatingConfig> _config;
    OrderedMap<HeroRarity, int> _maxStars;
};

} // namespace Korvane::Client
