#pragma once
#include "combat_engine/state/StateBase.h"
#include "model/abilities/Ability.h"

namespace Korvane::Combat {

class CombatState;
class CombatantState;
class StatusEffectState;

// What a battle reports. The arguments live as long as the report: a handler that keeps one copies it.

struct CombatEventArgs {
    CombatState& Combat;
};

struct StatusEffectEventArgs {
    StatusEffectState& Effect;
};

/// A change of a stat, and the effect that caused it as it was at that moment.
struct StatsModifiedEventArgs {
    StatsModifiedEventArgs(const StatusEffectState& origin, Model::Stat stat, FixedPoint currentValue,
                           FixedPoint amountModified, FixedPoint delta);

    Model::Stat Stat;
    FixedPoint CurrentValue;   // after the change
    FixedPoint AmountModified; // as asked for
    FixedPoint Delta;          // as made
    CombatantState* Target;
    CombatantState* Origin; // may be null
    CombatantState* Struck; // whom a loss of health wakes
    int CurrentDuration, Duration;
    std::string_view Controller;
    bool IsRemoved, IsCritical, IsImmune;
    std::optional<AbilityBehaviour> Behaviour;
};

} // namespace Korvane::Combat
