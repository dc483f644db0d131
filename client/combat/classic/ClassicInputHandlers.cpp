/*
 * Produces the action for the current combatant, either from the AI strategy or from a click on an
 * ability button. The two AI handlers finish at once, and the one for heroes then puts the
 * player's selected target into the AI's action. The manual handler waits for a valid click,
 * stores its index in the strategy and has the strategy build the action from the current
 * selections.
 */
#include "client/combat/classic/ClassicInputHandlers.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "client/combat/targets/CombatTargets.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "combat_engine/classic/ClassicMode.h"

namespace Korvane::Client {
namespace Classic = Combat::Classic;

Task<Classic::CombatAction> AiClassicInputHandler::GetInputAsync(CancelToken) {
    co_return _aiStrategy.Execute(_combatState);
}

Task<Classic::CombatAction> PlayerClassicAutoInputHandler::GetInputAsync(CancelToken) {
    auto action = _aiStrategy.Execute(_combatState);
    TryOverrideTargets(action);
    co_return action;
}

/// The other side's target stays, because an ability may need one of each side.
void PlayerClassicAutoInputHandler::TryOverrideTargets(Classic::CombatAction& action) const {
    _combatTargets.Validate();
    const auto& turnOrder = _combatState.CurrentTurnOrder;
    const auto& ability = *turnOrder.CurrentCombatant->GetAbility(action.AbilityId).Ability;
    // A debuff looks at the selected enemy; every other behaviour looks at the selected hero.
    const auto* selected =
        ability.Behaviour == Model::AbilityBehaviour::Debuff ? _combatTargets.Npc() : _combatTargets.Player();
    if (!selected || !turnOrder.IsTargetable(*selected)) return;
    // With a debuff aimed at {hero A, enemy B} and enemy C selected, the result is {hero A, enemy
    // C}.
    for (auto& id : *action.SelectedCombatantIds)
        if (turnOrder.GetCombatant(id)->Type == selected->Type) id = selected->Combatant->Id;
}

Classic::CombatAction PlayerClassicInputStrategy::Execute(const Combat::CombatState& combatState) {
    _combatTargets.Validate(PlayerInputMode::Manual);
    const auto idOf = [](const Combat::CombatantState* target) { return target ? target->Combatant->Id : Guid(); };
    // The index refers to the current combatant's active abilities, and at() throws if it is out
    // of range.
    const auto& ability = combatState.CurrentTurnOrder.CurrentCombatant->ActiveAbilities.at(_abilityIndex);
    return {.AbilityId = ability.Ability->Id,
            .SelectedCombatantIds = Combat::TargetIds{idOf(_combatTargets.Player()), idOf(_combatTargets.Npc())}};
}

Task<Classic::CombatAction> PlayerClassicInputHandler::GetInputAsync(CancelToken cancellationToken) {
    const auto& abilities = _combatState.CurrentTurnOrder.CurrentCombatant->ActiveAbilities;
    const Completion<int> choice;
    const auto clicks = _messenger.Subscribe<AbilityButtonClickedMessage>([&abilities, choice](const auto& click) {
        const int index = click.AbilityIndex;
        // The range is checked before the element is read: with 3 abilities, 0 to 2 pass and 3 is
        // ignored. An ignored click leaves the wait running.
        if (index >= 0 && index < std::ssize(abilities) && Classic::IsOffered(abilities[index])) choice.Set(index);
    });
    const auto cancellation =
        cancellationToken.OnCancel([choice] { choice.Fail(std::make_exception_ptr(Cancelled())); });
    _classicInputStrategy.SetAbilityIndex(co_await choice.task());
    // The token may be cancelled after a click has set the choice but before this coroutine
    // resumes. That click must not become an action.
    cancellationToken.ThrowIfCancelled();
    co_return _classicInputStrategy.Execute(_combatState);
}

} // namespace Korvane::Client
