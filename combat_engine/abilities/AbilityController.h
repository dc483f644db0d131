#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

struct IHybridOperations;

/// Executes the abilities of one battle and ticks their status effects.
class AbilityController {
public:
    /// Without `hybrid`, Hybrid-only nodes are treated as unknown.
    explicit AbilityController(CombatState& state, IHybridOperations* hybrid = nullptr);

    /// Executes a ready ability of the current combatant. Without ids the selection is unchanged; without a level the
    /// ability's own level is used.
    void Execute(AbilityState& ability, std::optional<int> level = {},
                 const std::optional<TargetIds>& selectedCombatantIds = {});
    /// Executes the combatant's triggered ability (such as a counterattack), if it has one.
    void ExecuteTriggered(CombatantState& combatant);

    void StartOwnTurn(StatusEffectState& effect);
    void EndOwnTurn(StatusEffectState& effect);
    /// Wakes a sleeping combatant that took damage. Call it after each stat change event.
    void OnStatsModified(const StatsModifiedEventArgs& args);

private:
    void Run(AbilityState& ability);

    CombatState& _state;
    IHybridOperations* _hybrid;
};

} // namespace Korvane::Combat
