#pragma once
#include "client/combat_hud/CombatModels.h"
#include "combat_engine/classic/CombatAction.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class CombatTargets;
struct CombatServices;

/// Provides the current combatant's action in a Classic battle: the player's choice, or the AI's for enemies and in an
/// automatic battle.
class ClassicInputController : public CoroutineOwner {
public:
    ClassicInputController(const CombatServices& services, AutoCombatModel& autoCombatModel,
                           const Combat::CombatState& combatState, CombatTargets& targets)
        : _services(services), _autoCombatModel(autoCombatModel), _combatState(combatState), _targets(targets) {}

    /// A switch to automatic play while the player is choosing takes over that turn.
    Task<Combat::Classic::CombatAction> WaitForInputAsync();
    /// Cancels the wait.
    void Terminate() { EndCoroutines(); }

private:
    /// The ability's index; empty if automatic play is switched on first.
    Task<std::optional<int>> WaitForAbilityButtonAsync();
    Combat::Classic::CombatAction CreateManualAction(int abilityIndex) const;
    Combat::Classic::CombatAction CreateAutomaticAction() const;
    void NotifyTutorial(const Combat::Classic::CombatAction& action) const;
    Combat::CombatantState& Current() const { return *_combatState.CurrentTurnOrder.CurrentCombatant; }

    const CombatServices& _services;
    AutoCombatModel& _autoCombatModel;
    const Combat::CombatState& _combatState;
    CombatTargets& _targets;
};

} // namespace Korvane::Client
