#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

/// Decides what a tap does to a selection, and what becomes of one that is no longer valid. Null is no selection.
class ICombatTargetingStrategy {
public:
    using Selection = Combat::CombatantState*;

    virtual ~ICombatTargetingStrategy() = default;
    /// Changes the selection of the target's side.
    virtual void Set(Selection& player, Selection& npc, Combat::CombatantState& target) const = 0;
    virtual void ValidateTarget(Selection& target, const Combat::CombatantList& validTargets) const = 0;
};

/// There is always a selection: an invalid one is replaced by the first valid target that is alive.
class ManualTargetingStrategy : public ICombatTargetingStrategy {
public:
    void Set(Selection& player, Selection& npc, Combat::CombatantState& target) const override;
    void ValidateTarget(Selection& target, const Combat::CombatantList& validTargets) const override;
};

/// The selection is optional: a second tap clears it, and so does the target's death.
class AutoTargetingStrategy : public ICombatTargetingStrategy {
public:
    void Set(Selection& player, Selection& npc, Combat::CombatantState& target) const override;
    void ValidateTarget(Selection& target, const Combat::CombatantList& validTargets) const override;
};

} // namespace Korvane::Client
