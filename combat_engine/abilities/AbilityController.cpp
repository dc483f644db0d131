#include "combat_engine/abilities/AbilityController.h"
#include "combat_engine/abilities/StatusEffects.h"
#include "combat_engine/abilities/nodes/NodeKind.h"
#include "combat_engine/manager/CombatManagerBase.h"
#include "common/errors/Finally.h"

namespace Korvane::Combat {

AbilityController::AbilityController(CombatState& state, IHybridOperations* hybrid) : _state(state), _hybrid(hybrid) {}

void AbilityController::Execute(AbilityState& ability, std::optional<int> level,
                                const std::optional<TargetIds>& selectedCombatantIds) {
    _state.CurrentTurnOrder.SelectCombatants(selectedCombatantIds);
    auto& combatant = *_state.CurrentTurnOrder.CurrentCombatant;
    combatant.CurrentAbility = &ability;
    ability.Level = level.value_or(ability.OriginalLevel);
    ability.CurrentExecutionResults.clear();
    ability.CurrentExecutionResults.resize(ability.Graph->ResultIds.size() - ability.Graph->Constants.size());
    ability.WasExecuted = true;

    if (_state.Manager) _state.Manager->AbilityExecuting({_state});
    ability.TriggerCooldown();
    Run(ability);
    for (const auto& effect : combatant.StatusEffects) effect->AbilityExecuted(*ability.Ability);
    if (_state.Manager) _state.Manager->AbilityExecuted({_state});
}

void AbilityController::Run(AbilityState& ability) {
    const auto& graph = *ability.Graph;
    if (!graph.HasStart) throw ExecutionException("No starting node found for ability.");
    const int constants = int(graph.Constants.size());
    for (int at = graph.Start, visits = constants + 1; at != AbilityGraph::None; ++visits) {
        if (visits >= AbilityGraph::MaxRecursiveCalls)
            throw StackOverflowException("Max number of recursions in ability execution.");
        const auto& node = graph.Nodes[std::size_t(at)];
        if (!node.Kind || (node.Kind->IsHybrid && !_hybrid))
            throw ArgumentException(
                "Controller " + node.Record->Controller + " does not exist in " +
                (_hybrid ? "HybridSpecificAbilityNodeController." : "CompositeAbilityNodeController."));
        NodeContext context{_state, _hybrid, ability, node};
        ability.CurrentExecutionResults[std::size_t(node.ResultSlot - constants)] = node.Kind->Run(context);
        at = context.ConditionHolds ? node.FirstSuccessor : node.LastSuccessor;
    }
}

void AbilityController::ExecuteTriggered(CombatantState& combatant) {
    auto* const effect = combatant.GetStatusEffect<TriggerAbilityEffect>();
    if (!effect || !effect->IsActive()) return;

    auto& order = _state.CurrentTurnOrder;
    const Finally restore([&order, current = order.CurrentCombatant, selected = order.SelectedCombatants] {
        order.CurrentCombatant = current;
        order.SelectedCombatants = selected;
    });
    order.CurrentCombatant = &combatant;
    if (!effect->SelectedCombatants.empty()) order.SelectedCombatants = effect->SelectedCombatants;
    Execute(*effect->TriggeredAbility);
    effect->Remove();
}

void AbilityController::StartOwnTurn(StatusEffectState& effect) {
    if (effect.Target->IsDead())
        effect.Remove();
    else
        effect.StartOwnTurn(_state);
}

void AbilityController::EndOwnTurn(StatusEffectState& effect) {
    if (effect.Target->IsAlive()) effect.EndOwnTurn();
    effect.CompletedTurns = effect.CurrentDuration;
    if (!effect.IsActive()) effect.Remove();
}

void AbilityController::OnStatsModified(const StatsModifiedEventArgs& args) {
    if (args.Stat == Stat::Health && args.AmountModified < 0) WakeUp(*args.DamagedCombatant);
}

} // namespace Korvane::Combat
