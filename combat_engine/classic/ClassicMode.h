#pragma once
#include "combat_engine/classic/CombatAction.h"
#include "combat_engine/manager/CombatController.h"

namespace Korvane::Combat {

namespace Classic {
/// Whether the ability can be chosen now: it is ready and needs no cards.
bool IsOffered(const AbilityState& ability);
} // namespace Classic

/// Fighters act one by one, the fastest first. Each action uses one ability and ends the turn.
class ClassicMode {
public:
    using CombatAction = Classic::CombatAction;

    explicit ClassicMode(CombatState& state) : _order(state.CurrentTurnOrder) {}

    IHybridOperations* Operations() { return nullptr; }
    /// Sorts the new wave's combatants into turn order, which is fixed for the wave.
    void StartWave();
    void PrepareTurn();
    CombatantList ActingCombatants() const;
    void OnTurnStarted() {}
    /// False if the combatant is dead, asleep, stunned or has no ability to choose.
    bool CanAct() const;
    std::optional<AbilityUse> StartAction(const CombatAction& action) const;
    bool EndAction(const CombatAction&) const { return false; }

private:
    CombatantState* NextAlive();

    TurnOrderState& _order;
};

} // namespace Korvane::Combat
