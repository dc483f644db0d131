#pragma once
#include "client/combat_hud/CombatModels.h"
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

/// Those of the running wave who can be attacked.
Combat::CombatantList GetTargetableEnemies(Combat::CombatState& state);

/// Whom the player has chosen as targets. Played by hand, a battle always has some: who falls is replaced. Played
/// automatically they are wishes, which a second tap takes back.
class CombatTargets {
public:
    explicit CombatTargets(AutoCombatModel& autoCombatModel);
    CombatTargets(const CombatTargets&) = delete;
    void Initialize(Combat::CombatState& state) { _state = &state; }

    Event<Combat::CombatantState&> TargetChanged; // with who was tapped, also when that took the choice back
    Event<> TargetingStrategyChanged;             // played by hand now, or automatically

    // ---- null when nobody is chosen
    Combat::CombatantState* Player() const { return _player; }
    Combat::CombatantState* Npc() const { return _npc; }
    PlayerInputMode Strategy() const { return _strategy; }

    /// Chooses an enemy who can be attacked; nothing happens for anybody else.
    void TrySet(Combat::CombatantState& combatant);
    /// Gives up or replaces who can't be chosen any more.
    void Validate() { Validate(_strategy); }
    /// The same as if the battle was played like that.
    void Validate(PlayerInputMode strategy);

    /// While the battle changes on another thread nobody is chosen, and a new input mode has to wait.
    void SetFrozen(bool isFrozen);

private:
    static void Repair(Combat::CombatantState*& target, const Combat::CombatantList& validTargets,
                       PlayerInputMode strategy);
    void UpdateStrategy();

    AutoCombatModel& _autoCombatModel;
    Subscription _inputModeChanged;
    Combat::CombatState* _state = nullptr;
    Combat::CombatantState *_player = nullptr, *_npc = nullptr;
    PlayerInputMode _strategy;
    bool _isFrozen = false;
};

} // namespace Korvane::Client
