#pragma once
#include "combat_engine/hybrid/CombatAction.h"
#include "combat_engine/state/CombatState.h"
#include "common/tasks/CancelToken.h"
#include "common/tasks/Task.h"

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
using namespace Common;
class CombatTargets;

/// Provides a team's next action in a Hybrid battle.
class IHybridInputHandler {
public:
    virtual ~IHybridInputHandler() = default;
    /// A cancelled token ends the wait as `Cancelled`.
    virtual Task<Combat::Hybrid::CombatAction> GetInputAsync(CancelToken cancellationToken) = 0;
};

/// Returns the AI's action immediately.
class AiHybridInputHandler : public IHybridInputHandler {
public:
    explicit AiHybridInputHandler(const Combat::CombatState& combatState) : _combatState(combatState) {}
    Task<Combat::Hybrid::CombatAction> GetInputAsync(CancelToken cancellationToken) override;

private:
    const Combat::CombatState& _combatState;
};

/// Waits for the player to play or move a card. A played card uses the targets selected at that moment.
class PlayerHybridInputHandler : public IHybridInputHandler, public CoroutineOwner {
public:
    PlayerHybridInputHandler(CombatTargets& combatTargets, ISignalBusAdapter& signalBus)
        : _combatTargets(combatTargets), _signalBus(signalBus) {}
    Task<Combat::Hybrid::CombatAction> GetInputAsync(CancelToken cancellationToken) override;

private:
    CombatTargets& _combatTargets;
    ISignalBusAdapter& _signalBus;
};

/// Gets input from the handler of the team whose turn it is.
class HybridInputController {
public:
    /// The AI controls the enemies.
    HybridInputController(const Combat::CombatState& combatState, std::unique_ptr<IHybridInputHandler> player)
        : _combatState(combatState), _player(std::move(player)), _npc(combatState) {}
    Task<Combat::Hybrid::CombatAction> WaitForInputAsync(CancelToken cancellationToken);

private:
    const Combat::CombatState& _combatState;
    const std::unique_ptr<IHybridInputHandler> _player;
    AiHybridInputHandler _npc;
};

} // namespace Korvane::Client
