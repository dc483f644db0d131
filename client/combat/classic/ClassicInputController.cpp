#include "client/combat/classic/ClassicInputController.h"
#include "client/combat/CombatServices.h"
#include "client/combat/targets/CombatTargets.h"
#include "client/combat_hud/classic/AbilityButton.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/tutorial/FtueService.h"
#include "combat_engine/classic/AiInputStrategy.h"

namespace Korvane::Client {
namespace Classic = Combat::Classic;

Task<Classic::CombatAction> ClassicInputController::WaitForInputAsync() {
    std::optional<int> chosen;
    if (Current().IsPlayer() && _autoCombatModel.InputMode.Value() == PlayerInputMode::Manual)
        chosen = co_await WaitForAbilityButtonAsync();
    const auto action = chosen                 ? CreateManualAction(*chosen)
                        : Current().IsPlayer() ? CreateAutomaticAction()
                                               : Classic::AiInputStrategy().Execute(_combatState);
    NotifyTutorial(action);
    co_return action;
}

Task<std::optional<int>> ClassicInputController::WaitForAbilityButtonAsync() {
    const Completion<std::optional<int>> choice;
    const auto clicks = _services.Messenger.Subscribe<AbilityButtonClickedMessage>([this, choice](const auto& click) {
        const auto& abilities = Current().ActiveAbilities;
        const int index = click.AbilityIndex;
        if (index >= 0 && index < std::ssize(abilities) && Classic::IsOffered(abilities[index])) choice.Set(index);
    });
    const auto modeChanges = _autoCombatModel.InputMode.Changed.Subscribe([choice](auto&, auto& mode) {
        if (mode == PlayerInputMode::Auto) choice.Set(std::optional<int>());
    });
    co_return co_await choice.task();
}

Classic::CombatAction ClassicInputController::CreateManualAction(int abilityIndex) const {
    _targets.Validate(PlayerInputMode::Manual);
    const auto idOf = [](const Combat::CombatantState* target) { return target ? target->Combatant->Id : Guid(); };
    return {.AbilityId = Current().ActiveAbilities[abilityIndex].Ability->Id,
            .SelectedCombatantIds = std::vector{idOf(_targets.Player()), idOf(_targets.Npc())}};
}

/// The player's selection replaces the AI's target on the side that the ability is aimed at, if it can be targeted.
Classic::CombatAction ClassicInputController::CreateAutomaticAction() const {
    Classic::AiInputStrategy strategy;
    strategy.Behaviour = _autoCombatModel.AutoAiBehaviour;
    auto action = strategy.Execute(_combatState);

    _targets.Validate();
    const auto& turnOrder = _combatState.CurrentTurnOrder;
    const bool targetsEnemy =
        Current().GetAbility(action.AbilityId).Ability->Behaviour == Model::AbilityBehaviour::Debuff;
    const auto* selected = targetsEnemy ? _targets.Npc() : _targets.Player();
    if (std::ranges::count(turnOrder.GetTargetable(), selected) == 0) return action;
    for (auto& id : *action.SelectedCombatantIds)
        if (turnOrder.GetCombatant(id)->Type == selected->Type) id = selected->Combatant->Id;
    return action;
}

void ClassicInputController::NotifyTutorial(const Classic::CombatAction& action) const {
    const auto* behaviour = _services.FtueService.GetCurrentStepBehaviour();
    if (behaviour && (behaviour->Type == FtueStepBehaviourType::WaitForSelectAbility ||
                      behaviour->Type == FtueStepBehaviourType::WaitForSelectAnyAbility))
        _services.FtueService.TryExecuteBehaviour(action.AbilityId.ToString());
}

} // namespace Korvane::Client
