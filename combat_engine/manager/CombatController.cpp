#include "combat_engine/manager/CombatController.h"
#include "combat_engine/classic/ClassicMode.h"
#include "combat_engine/hybrid/HybridMode.h"
#include "combat_engine/recording/EventRecorder.h"

namespace Korvane::Combat {

template <class Mode> void CombatController<Mode>::StartWave() {
    auto& dungeon = _state.Dungeon;
    if (dungeon.WaveInProcess()) throw InvalidOperationException("Wave is already in process.");
    if (dungeon.IsCompleted()) throw InvalidOperationException("Last wave is completed.");
    dungeon.NextWave();

    auto& order = _state.CurrentTurnOrder;
    order.Combatants.clear();
    for (auto* team : {&_state.Players, &dungeon.CurrentWave()->Npcs})
        for (auto& combatant : team->Combatants) order.Combatants.push_back(&combatant);
    _mode.StartWave();
    _turnInProcess = false;
    const auto leader = std::ranges::find_if(_state.Players.Combatants, [](const CombatantState& combatant) {
        return combatant.IsAlive() && combatant.LandingAbility;
    });
    order.CurrentCombatant = leader == _state.Players.Combatants.end() ? nullptr : &*leader;
}

template <class Mode> void CombatController<Mode>::ExecuteLandingAbility() {
    auto* leader = _state.CurrentTurnOrder.CurrentCombatant;
    if (leader && leader->LandingAbility && leader->LandingAbility->IsReady())
        _abilities.Execute(*leader->LandingAbility);
}

template <class Mode> void CombatController<Mode>::StartTurn() {
    if (_turnInProcess) throw InvalidOperationException("Turn is already in process.");
    _mode.PrepareTurn();
    for (auto* combatant : _state.CurrentTurnOrder.Combatants) combatant->CurrentStats.ResetDeltas();
    for (auto* combatant : _mode.ActingCombatants())
        for (const auto& effect : combatant->StatusEffects) _abilities.StartOwnTurn(*effect);
    _mode.OnTurnStarted();
    _turnInProcess = true;
}

template <class Mode> bool CombatController<Mode>::IsActionNotPossible() const {
    return !_state.Dungeon.WaveInProcess() || _state.Players.AllDead() || !_mode.CanAct();
}

template <class Mode> void CombatController<Mode>::EndTurn() {
    const auto acting = _mode.ActingCombatants();
    for (auto* combatant : acting)
        for (const auto& effect : combatant->StatusEffects) _abilities.EndOwnTurn(*effect);
    for (auto* combatant : acting) {
        for (auto& ability : combatant->ActiveAbilities) ability.StepCooldown();
        for (auto& ability : combatant->PassiveAbilities) ability.StepCooldown();
        if (combatant->LandingAbility) combatant->LandingAbility->StepCooldown();
    }
    _turnInProcess = false;
}

template <class Mode> bool CombatController<Mode>::Execute(const CombatAction& action) {
    if (_state.Players.AllDead()) throw InvalidOperationException("Cannot execute action: All players are dead.");
    if (_state.Dungeon.IsCompleted())
        throw InvalidOperationException("Cannot execute action: Dungeon is already completed.");
    if (action.MultiplayerAction) {
        ApplyHit(*action.MultiplayerAction);
        return true;
    }
    if (const auto use = _mode.StartAction(action)) {
        _abilities.Execute(use->Ability, use->Level, action.SelectedCombatantIds);
        for (auto* combatant : _state.CurrentTurnOrder.Combatants) _abilities.ExecuteTriggered(*combatant);
    }
    return _mode.EndAction(action);
}

template <class Mode> void CombatController<Mode>::ApplyHit(const MultiplayerAction& hit) {
    for (const auto& action : GetRecorder<CombatAction>(_state).Actions())
        if (action.MultiplayerAction && action.MultiplayerAction->Id == hit.Id)
            throw InvalidOperationException("Cannot execute same Multiplayer Action twice.");
    auto& target = _state.GetNpc(hit.CombatantId);
    StatusEffectState cause;
    cause.Initialize({}, &target, nullptr, 0, AbilityBehaviour::Debuff);
    target.CurrentStats.ModifyStat(cause, Stat::Health, hit.Amount, target.CurrentStats.InitialStats.Health);
}

template class CombatController<ClassicMode>;
template class CombatController<HybridMode>;

} // namespace Korvane::Combat
