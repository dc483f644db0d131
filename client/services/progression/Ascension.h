#pragma once
#include "client/services/progression/HeroProgression.h"
#include "model/heroes/ProgressionConfigs.h"

namespace Korvane::Client {

/// Raises a hero's tier for colour, race and role materials and a catalyst. The UI calls it mastery.
class Ascension : public HeroProgression {
public:
    Ascension(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources, IHeroAnalytics& analytics);

    bool IsAtMaxAscensionTier(int tier) const { return tier >= _maxTier; }
    int CalculateNextAscensionTier(int tier) const { return tier + 1; }
    /// Throws an InvalidOperationException unless there is exactly one row for the next tier.
    const AscensionRequirements& GetNextAscensionRequirements(int currentTier) const;
    struct MaterialCost {
        std::string ResourceId;
        int Amount;
    };
    /// What the hero's next tier costs: colour, race, role and catalyst. A locked hero counts as tier 1.
    std::vector<MaterialCost> GetNextMaterials(const CharacterModel& hero) const;

    bool HasColor(CharacterColor color, const AscensionRequirements& cost) const { return Has(cost.Color, color); }
    bool HasRacial(CharacterRace race, const AscensionRequirements& cost) const { return Has(cost.Racial, race); }
    bool HasRole(HeroRole role, const AscensionRequirements& cost) const { return Has(cost.Role, role); }
    bool HasCatalyst(const AscensionRequirements& cost) const;
    bool CanAscend(const CharacterModel& hero) const;
    /// Does nothing when the player can't pay.
    Task<> Ascend(const std::shared_ptr<CharacterModel>& hero) const { return JoinOrStart(hero); }

private:
    Task<> Upgrade(std::shared_ptr<CharacterModel> hero) const override;

    template <class Trait> bool Has(const AscensionMaterial<Trait>& material, Trait trait) const {
        return _resources.CanWithdraw(material.ResourceIds.at(trait), material.Amount);
    }
    std::shared_ptr<const AscensionConfig> _config;
    int _maxTier;
};

} // namespace Korvane::Client
