#pragma once
#include "combat_engine/state/StateBase.h"
#include "model/abilities/Ability.h"

namespace Korvane::Combat {

class CombatState;
class CombatantState;
class StatusEffectState;

// Arguments of combat events. They are valid only during the call; handlers copy what they keep.

struct CombatEventArgs {
    CombatState& Combat;
};

struct StatusEffectEventArgs {
    StatusEffectState& Effect;
};

/// A stat change, with a snapshot of the effect that caused it.
struct StatsModifiedEventArgs {
    StatsModifiedEventArgs(const StatusEffectState& origin, Model::Stat stat, FixedPoint currentValue,
                           FixedPoint amountModified, FixedPoint delta);

    Model::Stat Stat;
    FixedPoint CurrentValue;   // after the change
    FixedPoint AmountModified; // requested
    FixedPoint Delta;          // actually applied
    CombatantState* Target;
    CombatantState* Origin;           // may be null
    CombatantState* DamagedCombatant; // the combatant woken by a loss of health
    int CurrentDuration, Duration;
    std::string_view Controller;
    bool IsRemoved, IsCritical, IsImmune;
    std::optional<AbilityBehaviour> Behaviour;
};

} // namespace Korvane::Combat
