#pragma once
#include "client/services/progression/HeroProgression.h"
#include "model/heroes/ProgressionConfigs.h"

namespace Korvane::Client {

/// Raises a hero's level for soft currency and potions.
class LevelingUp : public HeroProgression {
public:
    LevelingUp(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);

    bool IsAtMaxLevel(int level) const { return level >= _maxLevel; }
    int CalculateNextLevel(int level) const { return level + 1; }
    /// The cost of reaching that level. Throws an InvalidOperationException for an unknown level.
    const LevelRequirements& GetLevelUpRequirements(int level) const;
    bool CanLevelUp(int currentLevel) const;
    /// Only logs a warning when the player can't pay. Throws for a hero at the highest level.
    Task<> LevelUp(const std::shared_ptr<CharacterModel>& hero) const { return JoinOrStart(hero); }

private:
    Task<> Upgrade(std::shared_ptr<CharacterModel> hero) const override;

    std::shared_ptr<const LevelingConfig> _config;
    int _maxLevel;
};

} // namespace Korvane::Client
