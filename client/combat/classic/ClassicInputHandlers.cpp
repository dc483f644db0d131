#include "client/combat/classic/ClassicInputHandlers.h"
#include "client/combat/targets/CombatTargets.h"
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/foundation/messages/ITinyMessengerService.h"

namespace Korvane::Client {
namespace Classic = Combat::Classic;

Task<Classic::CombatAction> AiClassicInputHandler::GetInputAsync(const Combat::CombatState& combatState, CancelToken) {
    co_return _aiStrategy.Execute(combatState);
}

Task<Classic::CombatAction> PlayerClassicAutoInputHandler::GetInputAsync(const Combat::CombatState& combatState,
                                                                         CancelToken) {
    auto action = _aiStrategy.Execute(combatState);
    TryOverrideTargets(combatState.CurrentTurnOrder, action);
    co_return action;
}

/// The other side's target stays, because an ability may need one of each side.
void PlayerClassicAutoInputHandler::TryOverrideTargets(const Combat::TurnOrderState& turnOrder,
                                                       Classic::CombatAction& action) const {
    _combatTargets.Validate();
    const auto& ability = *turnOrder.GetCurrentCombatant().GetAbility(action.AbilityId).Ability;
    const auto* selected =
        ability.Behaviour == Model::AbilityBehaviour::Debuff ? _combatTargets.Npc() : _combatTargets.Player();
    if (std::ranges::count(turnOrder.GetTargetable(), selected) == 0) return;
    for (auto& id : *action.SelectedCombatantIds)
        if (turnOrder.GetCombatant(id)->Type == selected->Type) id = selected->Combatant->Id;
}

Classic::CombatAction PlayerClassicInputStrategy::Execute(const Combat::CombatState& combatState) {
    _combatTargets.Validate(PlayerInputMode::Manual);
    const auto idOf = [](const Combat::CombatantState* target) { return target ? target->Combatant->Id : Guid(); };
    const auto& ability = combatState.CurrentTurnOrder.GetCurrentCombatant().ActiveAbilities.at(_abilityIndex);
    return {.AbilityId = ability.Ability->Id,
            .SelectedCombatantIds = std::vector{idOf(_combatTargets.Player()), idOf(_combatTargets.Npc())}};
}

Task<Classic::CombatAction> PlayerClassicInputHandler::GetInputAsync(const Combat::CombatState& combatState,
                                                                     CancelToken cancellationToken) {
    const auto& abilities = combatState.CurrentTurnOrder.GetCurrentCombatant().ActiveAbilities;
    const Completion<int> choice;
    const auto clicks = _messenger.Subscribe<AbilityButtonClickedMessage>([&abilities, choice](const auto& click) {
        const int index = click.AbilityIndex;
        if (index >= 0 && index < std::ssize(abilities) && Classic::IsOffered(abilities[index])) choice.Set(index);
    });
    const auto cancellation =
        cancellationToken.OnCancel([choice] { choice.Fail(std::make_exception_ptr(Cancelled())); });
    _classicInputStrategy.SetAbilityIndex(co_await choice.task());
    cancellationToken.ThrowIfCancelled();
    co_return _classicInputStrategy.Execute(combatState);
}

} // namespace Korvane::Client
