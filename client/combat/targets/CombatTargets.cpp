#include "client/combat/targets/CombatTargets.h"
#include "client/combat/CombatStateExtension.h"
#include "common/lists/Lists.h"

namespace Korvane::Client {
using namespace Combat;

CombatTargets::CombatTargets(AutoCombatModel& autoCombatModel)
    : _autoCombatModel(autoCombatModel),
      _inputModeChanged(autoCombatModel.InputMode.Changed.Subscribe([this](auto&, auto&) { UpdateStrategy(); })),
      _strategy(autoCombatModel.InputMode) {}

void CombatTargets::SetFrozen(bool isFrozen) {
    _isFrozen = isFrozen;
    UpdateStrategy();
}

void CombatTargets::UpdateStrategy() {
    if (_isFrozen || _strategy == _autoCombatModel.InputMode) return;
    _strategy = _autoCombatModel.InputMode;
    TargetingStrategyChanged();
}

CombatantList GetTargetableEnemies(CombatState& state) {
    auto* wave = state.Dungeon.CurrentWave();
    return wave ? GetTargetable(CombatantsOf(wave->Npcs)) : CombatantList();
}

void CombatTargets::TrySet(CombatantState& combatant) {
    if (_isFrozen || !_state || std::ranges::count(GetTargetableEnemies(*_state), &combatant) == 0) return;
    const bool deselects = _strategy == PlayerInputMode::Auto && _npc == &combatant;
    _npc = deselects ? nullptr : &combatant;
    TargetChanged(combatant);
}

void CombatTargets::Validate(PlayerInputMode strategy) {
    if (_isFrozen || !_state) return;
    ValidateTarget(_player, CombatantsOf(_state->Players), strategy);
    ValidateTarget(_npc, GetTargetableEnemies(*_state), strategy);
}

void CombatTargets::ValidateTarget(CombatantState*& target, const CombatantList& validTargets,
                                   PlayerInputMode strategy) {
    const bool isAlive = target && target->IsAlive();
    if (strategy == PlayerInputMode::Auto) {
        if (!isAlive) target = nullptr;
    } else if (!isAlive || std::ranges::count(validTargets, target) == 0) {
        target = FindOrNull(validTargets, &CombatantState::IsAlive);
    }
}

} // namespace Korvane::Client
