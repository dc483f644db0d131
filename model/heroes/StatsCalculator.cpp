#include "model/heroes/StatsCalculator.h"
#include "common/checks/Checks.h"
#include "common/tasks/Clock.h"
#include "model/heroes/ProgressionConfigs.h"
#include <algorithm>

namespace Korvane::Model {

static FixedPoint Factor(const OrderedMap<int, FixedPoint>& factors, int stars) {
    const auto* factor = factors.Get(stars);
    return factor ? *factor : FixedPoint::One;
}

PlayerCombatant StatsCalculator::Calculate(PlayerCombatant combatant, const Character& character) const {
    if (combatant.Stats == Stats()) {
        const auto config = _configHandler.Get<StatsCalculationConfig>();
        const auto& base = character.BaseStats;
        combatant.Stats = {.Health = base.Health * Factor(config->HealthStarContributionFactor, combatant.Stars),
                           .Attack = base.Attack * Factor(config->AttackStarContributionFactor, combatant.Stars),
                           .Spirit = base.Spirit * Factor(config->SpiritStarContributionFactor, combatant.Stars),
                           .Critical = base.Critical,
                           .Speed = base.Speed};
    }
    const auto shields = _configHandler.Get<ShieldCalculationConfig>();
    if (const auto* amount = shields->ShieldAmount.Get(combatant.AscensionTier)) combatant.Stats.Shield = *amount;
    return combatant;
}

std::shared_ptr<PlayerCombatant> PlayerCombatantFactory::Create(const Guid& playerId,
                                                                const Character& character) const {
    const auto rarity = VerifyNotNull(character.HeroAttributes, "HeroAttributes").Rarity;
    const auto thresholds = _configHandler.Get<UnlockingConfig>()->Thresholds;
    const auto threshold = std::ranges::find(thresholds, rarity, &UnlockingThreshold::Rarity);
    if (threshold == thresholds.end())
        throw InvalidOperationException("Heroes that are " + std::string(NameOf(rarity)) + " can't be unlocked.");

    PlayerCombatant hero;
    hero.Id = Guid::New();
    hero.CreatedAt = DateTimeProvider::UtcNow();
    hero.CharacterId = character.Id;
    hero.Level = 1;
    hero.Color = character.BaseColor;
    hero.PlayerId = playerId;
    hero.Stars = threshold->InitialStarRating;
    hero.AscensionTier = 1;
    return std::make_shared<PlayerCombatant>(_calculator.Calculate(std::move(hero), character));
}

} // namespace Korvane::Model
