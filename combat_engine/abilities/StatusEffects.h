#pragma once
#include "combat_engine/state/CombatantState.h"

namespace Korvane::Combat {

/// Base of damage and healing. The critical chance is copied from the origin when the effect is created.
struct HealthEffect : StatusEffectState {
    FixedPoint Amount, CriticalFactor, CriticalMultiplier;

    /// What a tick changes, before luck, shields and other effects have their say.
    virtual FixedPoint GetUsualAmount() const { return Amount; }
};
struct HealEffect : HealthEffect {};
struct DamageEffect : HealthEffect {
    CharacterColor Color{}, TargetColor{}; // Default means the combatant's own colour
    FixedPoint PiercingFactor;             // informational; does not affect damage

    FixedPoint GetUsualAmount() const override; // with the advantage of the colours
};

/// Changes its target's state until it is removed, and so until the target's last turn ends.
struct TargetChangeEffect : StatusEffectState {
    int TurnsLeft() const override { return Duration - CompletedTurns; }
};

/// An instant change of a stat.
struct ModifyStatEffect : StatusEffectState {};

/// Makes a combatant use its first ability right after the current action.
struct TriggerAbilityEffect final : StatusEffectState {
    AbilityState* TriggeredAbility = nullptr;
    CombatantList SelectedCombatants; // if empty, the action's selection is used

    /// Chooses the ability. Throws an InvalidOperationException when the fighter has none.
    void Trigger(CombatantList selected);
    bool IsActive() const override;
    void StartOwnTurn(CombatState&) override {}
    void EndOwnTurn() override { StepDuration(); }
};

// Steps of damage resolution that depend on the attacker's and the target's status effects.
FixedPoint ModifyDamage(FixedPoint amount, const DamageEffect& damage);
void StealLife(FixedPoint amount, const DamageEffect& damage);
void PrepareCounterattack(const DamageEffect& damage);
void WakeUp(CombatantState& combatant);

} // namespace Korvane::Combat
