/*
 * Gets the next action from the side whose turn it is. The controller picks the handler anew at
 * each call; the AI computes its action at once, while the player's handler suspends until a card
 * message arrives.
 */
#include "client/combat/input/HybridInput.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/targets/CombatTargets.h"
#include "client/foundation/messages/TemporaryListeners.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {
using Combat::Hybrid::CombatAction;

static Task<CombatAction> CompletedTask(CombatAction action) { co_return action; }

Task<CombatAction> AiHybridInputHandler::GetInputAsync(CancelToken cancellationToken) {
    // This method is not a coroutine, so a cancelled token throws out of the call itself and not
    // through the task.
    cancellationToken.ThrowIfCancelled();
    return CompletedTask(Combat::Hybrid::AiInputStrategy().Execute(_combatState));
}

Task<CombatAction> PlayerHybridInputHandler::GetInputAsync(CancelToken cancellationToken) {
    // Both listeners exist before the wait starts, so whichever message comes first ends it. If
    // both are done, the move wins.
    const AsyncTemporarySignalListener<AbilityCardMoveMessage> moves(_signalBus, cancellationToken);
    const AsyncTemporarySignalListener<AbilityCardUseMessage> uses(_signalBus, cancellationToken);
    co_await WhenAny({moves.Task(), uses.Task()});
    if (moves.Task().done()) co_return moves.Task().Result().GetCombatAction(); // the hand shows it already
    // Validation has to precede GetCombatAction, which reads the selection from _combatTargets.
    _combatTargets.Validate(PlayerInputMode::Manual);                           // a card always needs targets
    auto use = uses.Task().Result();
    use.SetTargets(_combatTargets);
    co_return use.GetCombatAction();
}

Task<CombatAction> HybridInputController::WaitForInputAsync(CancelToken cancellationToken) {
    auto& handler = IsPlayerTurn(_combatState) ? *_player : _npc;
    return handler.GetInputAsync(std::move(cancellationToken));
}

} // namespace Korvane::Client
