#pragma once
#include "client/heroes/progression/HeroProgression.h"
#include "model/heroes/ProgressionConfigs.h"

namespace Korvane::Client {

/// Stars, for the hero's own tokens.
class Promotion : public HeroProgression {
public:
    Promotion(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);

    /// What that many stars cost; null when heroes of that rarity can't have so many.
    const StarRatingRequirement* GetStarRatingRequirement(HeroRarity rarity, int stars) const;
    const StarRatingRequirement* GetNextStarRatingRequirement(HeroRarity rarity, int currentStars) const {
        return GetStarRatingRequirement(rarity, CalculateNextStarRank(currentStars));
    }
    int CalculateNextStarRank(int stars) const { return stars + 1; }
    bool CanPromote(HeroRarity rarity, int currentStars, std::int64_t tokens) const;
    /// With the tokens that the player has. False for a locked hero.
    bool CanPromote(const CharacterModel& hero) const;
    /// Throws an ArgumentException when there is no next star.
    std::int64_t GetTokensNeededForNextStarRank(HeroRarity rarity, int currentStars) const;
    bool IsAtMaxStars(const CharacterModel& hero) const;
    /// Does nothing when the player can't pay.
    Task<> Promote(std::shared_ptr<CharacterModel> hero) const;

private:
    std::shared_ptr<const StarRatingConfig> _config;
    OrderedMap<HeroRarity, int> _maxStars;
};

} // namespace Korvane::Client
