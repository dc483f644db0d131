#pragma once
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/manager/CombatController.h"

namespace Korvane::Combat {

/// Fighters act one by one, the fastest first. Each action uses one ability and ends the turn.
class ClassicMode {
public:
    using CombatAction = Classic::CombatAction;

    explicit ClassicMode(CombatState& state) : _order(state.CurrentTurnOrder) {}

    IHybridOperations* Operations() { return nullptr; }
    /// Puts the fighters of the new wave into the order of their turns, which stays for the whole wave.
    void StartWave();
    void PrepareTurn();
    CombatantList Acting() const;
    void OnTurnStarted() {}
    /// False for who is dead, asleep, stunned or has no ability that is ready.
    bool CanAct() const;
    std::optional<AbilityUse> StartAction(const CombatAction& action) const;
    bool EndAction(const CombatAction&) const { return false; }

private:
    CombatantState* NextAlive();

    TurnOrderState& _order;
};

} // namespace Korvane::Combat
