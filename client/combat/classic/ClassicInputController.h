#pragma once
#include "client/combat/classic/ClassicInputHandlers.h"
#include "client/services/battle/CombatModels.h"

namespace Korvane::Client {
struct CombatServices;

/// Gets the current combatant's action in a Classic battle: the player's choice, or the AI's for enemies and in an
/// automatic battle.
class ClassicInputController : public CoroutineOwner {
public:
    ClassicInputController(const CombatServices& services, AutoCombatModel& autoCombatModel,
                           const Combat::CombatState& combatState, CombatTargets& combatTargets);
    ClassicInputController(const ClassicInputController&) = delete;

    /// A switch to automatic play while the player is choosing takes over that turn.
    Task<Combat::Classic::CombatAction> WaitForInputAsync();
    /// Cancels the wait.
    void Terminate() { EndCoroutines(); }

private:
    IClassicInputHandler& GetCurrentInputHandler();
    void NotifyTutorial(const Combat::Classic::CombatAction& action) const;

    const CombatServices& _services;
    AutoCombatModel& _autoCombatModel;
    const Combat::CombatState& _combatState;
    AiClassicInputHandler _npcInputHandler;
    PlayerClassicInputHandler _playerClassicInputHandler;
    PlayerClassicAutoInputHandler _playerClassicAutoInputHandler;
    Subscription _behaviourChanged;
};

} // namespace Korvane::Client
