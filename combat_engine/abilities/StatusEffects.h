#pragma once
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Combat {

/// The cause of a change of health. It takes its chance of a critical hit from its origin when it is applied.
struct HealthEffect : StatusEffectState {
    FixedPoint Amount, CriticalFactor, CriticalMultiplier;
};
struct HealEffect : HealthEffect {};
struct DamageEffect : HealthEffect {
    CharacterColor Color{}, TargetColor{}; // Default stands for the fighter's own
    FixedPoint PiercingFactor;             // only told, it changes no damage
};

/// The cause of a single change of any other stat.
struct ModifyStatEffect : StatusEffectState {};

/// Lets a fighter use its first ability right after the current action.
struct TriggerAbilityEffect final : StatusEffectState {
    AbilityState* TriggeredAbility = nullptr;
    CombatantList SelectedCombatants; // those of the action when empty

    /// Chooses the ability. Throws an InvalidOperationException when the fighter has none.
    void Trigger(CombatantList selected);
    bool IsActive() const override;
    void StartOwnTurn(CombatState&) override {}
    void EndOwnTurn() override { StepDuration(); }
};

// What the effects on the two fighters do to a hit and because of it.
FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect& damage);
void StealLife(FixedPoint amount, const DamageEffect& damage);
void PrepareCounterattack(const DamageEffect& damage);
void WakeUp(CombatantState& combatant);

} // namespace Korvane::Combat
