/*
 * Keeps the selected targets in line with the input mode and the combat state. Taps enter through
 * TrySet and cleanup through Validate, and both leave the rules to a strategy chosen by mode. Both
 * do nothing while frozen or before Initialize has supplied a state.
 */
#include "client/combat/targets/CombatTargets.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/targets/TargetingStrategies.h"

namespace Korvane::Client {
using namespace Combat;

static const ICombatTargetingStrategy& GetTargetingStrategy(PlayerInputMode inputMode) {
    // One constant instance of each strategy serves all callers, so the selection itself lives in
    // CombatTargets.
    static const ManualTargetingStrategy manual{};
    static const AutoTargetingStrategy automatic{};
    if (inputMode == PlayerInputMode::Auto) return automatic;
    return manual;
}

CombatTargets::CombatTargets(AutoCombatModel& autoCombatModel)
    : _autoCombatModel(autoCombatModel),
      _inputModeChanged(autoCombatModel.InputMode.Changed.Subscribe([this](auto&, auto&) { UpdateStrategy(); })),
      _strategy(autoCombatModel.InputMode) {}

void CombatTargets::SetFrozen(bool isFrozen) {
    _isFrozen = isFrozen;
    // Unfreezing picks up a mode change made meanwhile. If the mode went from manual to auto and
    // back, nothing differs and no event is raised.
    UpdateStrategy();
}

void CombatTargets::UpdateStrategy() {
    if (_isFrozen || _strategy == _autoCombatModel.InputMode) return;
    _strategy = _autoCombatModel.InputMode;
    TargetingStrategyChanged();
}

CombatantList GetTargetableEnemies(CombatState& state) {
    auto* wave = state.Dungeon.CurrentWave();
    // Without a current wave the list is empty, so TrySet rejects every combatant.
    return wave ? GetTargetable(CombatantsOf(wave->Npcs)) : CombatantList();
}

void CombatTargets::TrySet(CombatantState& combatant) {
    // Combatants are compared by address, so the argument must be the object held by the current
    // wave, not a copy.
    if (_isFrozen || !_state || std::ranges::count(GetTargetableEnemies(*_state), &combatant) == 0) return;
    GetTargetingStrategy(_strategy).Set(_player, _npc, combatant);
    TargetChanged(combatant);
}

void CombatTargets::Validate(PlayerInputMode strategy) {
    if (_isFrozen || !_state) return;
    // The given mode applies to this call only; _strategy stays as it is.
    const auto& targeting = GetTargetingStrategy(strategy);
    targeting.ValidateTarget(_player, CombatantsOf(_state->Players));
    targeting.ValidateTarget(_npc, GetTargetableEnemies(*_state));
}

} // namespace Korvane::Client
