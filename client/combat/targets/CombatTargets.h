#pragma once
#include "client/services/battle/CombatModels.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

/// The enemies of the current wave that can be attacked.
Combat::CombatantList GetTargetableEnemies(Combat::CombatState& state);

/// The player's selected targets, kept by the `ICombatTargetingStrategy` of the input mode.
class CombatTargets {
public:
    explicit CombatTargets(AutoCombatModel& autoCombatModel);
    CombatTargets(const CombatTargets&) = delete;
    void Initialize(Combat::CombatState& state) { _state = &state; }

    Event<Combat::CombatantState&> TargetChanged; // the tapped combatant, also on deselection
    Event<> TargetingStrategyChanged;             // switched between manual and auto

    // ---- null if there is no selection
    Combat::CombatantState* Player() const { return _player; }
    Combat::CombatantState* Npc() const { return _npc; }
    PlayerInputMode Strategy() const { return _strategy; }

    /// Selects a targetable enemy; ignores any other combatant.
    void TrySet(Combat::CombatantState& combatant);
    /// Clears or replaces targets that are no longer valid.
    void Validate() { Validate(_strategy); }
    /// Validates by the rules of the given input mode.
    void Validate(PlayerInputMode strategy);

    /// While a worker changes the combat state, selection is ignored and input mode changes are deferred.
    void SetFrozen(bool isFrozen);

private:
    void UpdateStrategy();

    AutoCombatModel& _autoCombatModel;
    Subscription _inputModeChanged;
    Combat::CombatState* _state = nullptr;
    Combat::CombatantState *_player = nullptr, *_npc = nullptr;
    PlayerInputMode _strategy;
    bool _isFrozen = false;
};

} // namespace Korvane::Client
