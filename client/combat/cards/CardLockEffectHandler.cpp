#include "client/combat/cards/CardEffects.h"
#include "client/combat/cards/CardSubDirector.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/results/AbilityResult.h"

namespace Korvane::Client {

void ApplyCardLocks(const StatusEffectsSnapshot& statusEffects, CardSubDirector& cards) {
    static constexpr std::string_view LockingEffects[] = {"Stun", "Silence", "Sleep"};
    for (const auto* hero : Filter(statusEffects.Combatants, &Combat::CombatantState::IsPlayer))
        cards.SetLocked(*hero,
                        std::ranges::any_of(LockingEffects, [&](auto id) { return statusEffects.Has(*hero, id); }));
}

void SetAllUltimateCharge(const AbilityResult& abilityResult, const Combat::CombatantList& combatants) {
    const auto* result = dynamic_cast<const HybridAbilityResult*>(&abilityResult);
    if (!result) return;
    for (const auto& meter : result->UltimateMeterEventArgses)
        for (const auto* combatant : combatants)
            if (combatant->Combatant->Id == meter.CombatantId)
                GetPresentation(*combatant).SetUltimateCharge(meter.CurrentCharge);
}

} // namespace Korvane::Client
