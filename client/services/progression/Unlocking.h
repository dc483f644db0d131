#pragma once
#include "client/services/progression/HeroProgression.h"
#include "model/heroes/ProgressionConfigs.h"

namespace Korvane::Client {

/// Unlocks a hero for that hero's tokens.
class Unlocking : public HeroProgression {
public:
    static constexpr int DefaultTokensToUnlockAmount = 9999;

    Unlocking(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);

    int GetTokensToUnlockAmount(HeroRarity rarity) const;
    /// Does nothing for an owned hero, and fails with an ArgumentException when the player can't pay.
    Task<> Unlock(const std::shared_ptr<CharacterModel>& hero) const { return JoinOrStart(hero); }

private:
    Task<> Upgrade(std::shared_ptr<CharacterModel> hero) const override;

    std::shared_ptr<const UnlockingConfig> _config;
};

} // namespace Korvane::Client
