#include "client/combat/cards/CardEffects.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/targets/ICharacterPresentation.h"

namespace Korvane::Client {

CachedStatusEffect::CachedStatusEffect(const Combat::StatusEffectState& effect)
    : CurrentDuration(effect.CurrentDuration), Duration(effect.Duration), Target(effect.Target),
      AssetsId(effect.AssetsId), Controller(effect.Controller), IsRemoved(effect.IsRemoved) {}

static bool LocksCards(const CachedStatusEffect& effect) {
    return effect.AssetsId == "Stun" || effect.AssetsId == "Silence" || effect.AssetsId == "Sleep";
}

void ApplyCardLocks(std::span<const CachedStatusEffect> statusEffects, const CardSubDirector& cards) {
    for (const auto& effect : statusEffects) {
        if (!effect.Target->IsPlayer() || !LocksCards(effect)) continue;
        for (const auto& ability : effect.Target->ActiveAbilities)
            effect.HasEnded() ? cards.AbilityEnabled(ability.Ability->Id) : cards.AbilityDisabled(ability.Ability->Id);
    }
}

void SetAllUltimateCharge(std::span<const Combat::Hybrid::UltimateMeterEventArgs> meters,
                          const Combat::CombatantList& combatants) {
    for (const auto& meter : meters)
        for (const auto* combatant : combatants)
            if (combatant->Combatant->Id == meter.CombatantId)
                if (auto* presentation = GetPresentation(*combatant))
                    presentation->SetUltimateCharge(meter.CurrentCharge);
}

} // namespace Korvane::Client
