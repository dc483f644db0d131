#pragma once
#include "client/combat/results/CachedStatusEffect.h"
#include "client/presentation/fighters/AbilityViews.h"
#include "combat_engine/hybrid/Card.h"
#include <optional>

namespace Korvane::Client {

/// A snapshot of one change of health or shield.
struct StatModified {
    explicit StatModified(const Combat::StatsModifiedEventArgs& args);

    Model::Stat Stat;
    FixedPoint Amount;       // to show: a blow in full, even if little health was left, and healing as far as it helped
    FixedPoint Delta;        // as applied, negative for a loss
    FixedPoint CurrentValue; // after the change
    Combat::CombatantState* Target;
    Combat::CombatantState* DamagedCombatant; // who took the hit that caused it
    bool IsTargetAlive;                       // after the change
    bool IsOwn;                               // the target changed itself
    std::string_view EffectController;

    /// What the target gets back of a hit on somebody else.
    bool IsLifeSteal() const { return DamagedCombatant != Target; }
};

using StatModifications = std::vector<std::shared_ptr<const StatModified>>;

/// What one ability or one turn start changed. Directors remove the changes that they have shown.
class AbilityResult : public AbilityViews {
public:
    StatModifications HealthModifications, ShieldModifications;
    CachedStatusEffects StatusEffectsModified;

    // ---- unset in the result of a turn start
    Combat::CombatantState *Attacker = nullptr, *SelectedTarget = nullptr;
    Combat::CombatantList Targets; // the whole targeted side
    virtual void SetCombatants(Combat::CombatantState* attacker, Combat::CombatantState* selectedTarget,
                               Combat::CombatantList targets);

    bool AbilityDidAnything() const;

    Ref<TargetView> AttackerView() const override;
    Ref<TargetView> SelectedTargetView() const override;
    /// The affected combatants' views as they were at the first call; consuming changes does not shrink the list.
    const TargetViews& TargetsViews() const override;
    /// The views of the remaining changes' targets, each once: health first, then shields, then status effects.
    /// Neither stealing life nor giving up a hiding place makes the attacker a target.
    TargetViews GetAffectedCombatants() const;

    void ConsumeHealthModifications(StatModifications entries);
    void ConsumeShieldModifications(StatModifications entries);

private:
    mutable std::optional<TargetViews> _targetsViews;
};

class HybridAbilityResult : public AbilityResult {
public:
    std::vector<Combat::Hybrid::UltimateMeterEventArgs> UltimateMeterEventArgses;
};

/// Absent if the combatant is null or has no view.
Ref<TargetView> GetTargetView(const Combat::CombatantState* combatant);

} // namespace Korvane::Client
