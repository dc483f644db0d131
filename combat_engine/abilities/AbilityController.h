#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Combat {

struct IHybridOperations;

/// Makes an ability's graph ready to run: its nodes found, its constants converted, once for all battles. Never fails;
/// what is wrong with the graph is thrown when it runs.
std::shared_ptr<const AbilityGraph> PrepareAbility(std::shared_ptr<const Model::Ability> ability);

/// Runs the abilities of one battle and the turns of the effects that they leave behind.
class AbilityController {
public:
    /// Without the operations of the Hybrid mode its nodes are unknown.
    explicit AbilityController(CombatState& state, IHybridOperations* hybrid = nullptr);

    /// Lets the current combatant use an ability. Without ids the selection stays as it is, without a level the ability
    /// runs at its own.
    void Execute(const Guid& abilityId, std::optional<int> level = {},
                 const std::optional<std::vector<Guid>>& selectedCombatantIds = {});
    /// Lets a fighter answer the last action, if something has triggered it to.
    void ExecuteTriggered(CombatantState& combatant);

    void StartOwnTurn(StatusEffectState& effect);
    void EndOwnTurn(StatusEffectState& effect);
    /// Damage wakes who sleeps. To be called after each report of a changed stat.
    void OnStatsModified(const StatsModifiedEventArgs& args);

private:
    void Run(AbilityState& ability);

    CombatState& _state;
    IHybridOperations* _hybrid;
};

} // namespace Korvane::Combat
