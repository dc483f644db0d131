#include "client/combat/results/CachedStatusEffect.h"
#include "combat_engine/abilities/StatusEffects.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {

static int GetHealthPerTurn(const Combat::StatusEffectState& effect) {
    const auto* health = dynamic_cast<const Combat::HealthEffect*>(&effect);
    return health ? int(Round(health->GetUsualAmount())) : 0;
}

CachedStatusEffect::CachedStatusEffect(const Combat::StatusEffectState& effect)
    : TurnsLeft(effect.TurnsLeft()), Target(effect.Target), AssetsId(effect.AssetsId), Controller(effect.Controller),
      IsRemoved(effect.IsRemoved), IsBuff(effect.IsBuff()), HealthPerTurn(GetHealthPerTurn(effect)) {}

CachedStatusEffects CacheStatusEffects(const Combat::CombatantList& combatants) {
    CachedStatusEffects effects;
    for (const auto* combatant : combatants)
        for (const auto& effect : combatant->StatusEffects)
            if (const CachedStatusEffect cached(*effect); !cached.HasEnded()) effects.push_back(cached);
    return effects;
}

StatusEffectsSnapshot::StatusEffectsSnapshot(const Combat::CombatantList& combatants)
    : Combatants(combatants), Fallen(Filter(combatants, &Combat::CombatantState::IsDead)),
      Effects(CacheStatusEffects(combatants)) {}

bool StatusEffectsSnapshot::Has(const Combat::CombatantState& combatant, std::string_view assetsId) const {
    return std::ranges::any_of(
        Effects, [&](const auto& effect) { return effect.Target == &combatant && effect.AssetsId == assetsId; });
}

} // namespace Korvane::Client
