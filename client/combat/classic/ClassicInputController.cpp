/*
 * Chooses who decides the current combatant's action and waits for that decision. An enemy is
 * played by the AI, a hero by the player or, in automatic mode, by the AI with the player's
 * targets. While the player is choosing, the wait also listens for a switch to automatic mode,
 * which then supplies the action. The tutorial is told of the ability before the action is
 * returned.
 */
#include "client/combat/classic/ClassicInputController.h"
#include "client/combat/CombatServices.h"
#include "client/services/tutorial/FtueService.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {
namespace Classic = Combat::Classic;

ClassicInputController::ClassicInputController(const CombatServices& services, AutoCombatModel& autoCombatModel,
                                               const Combat::CombatState& combatState, CombatTargets& combatTargets)
    : _services(services), _autoCombatModel(autoCombatModel), _combatState(combatState), _npcInputHandler(combatState),
      _playerClassicInputHandler(combatState, combatTargets, services.Messenger),
      _playerClassicAutoInputHandler(combatState, combatTargets),
      _behaviourChanged(autoCombatModel.AutoAiBehaviour.Changed.Subscribe(
          [this](auto&, auto& current) { _playerClassicAutoInputHandler.SetMode(current); })) {
    // The subscription reports changes only, so the behaviour already in force has to be set by
    // hand.
    _playerClassicAutoInputHandler.SetMode(autoCombatModel.AutoAiBehaviour);
}

IClassicInputHandler& ClassicInputController::GetCurrentInputHandler() {
    // Enemies are checked first, so the input mode affects heroes only.
    if (_combatState.CurrentTurnOrder.CurrentCombatant->IsNpc()) return _npcInputHandler;
    if (_autoCombatModel.InputMode.Value() == PlayerInputMode::Auto) return _playerClassicAutoInputHandler;
    return _playerClassicInputHandler;
}

Task<Classic::CombatAction> ClassicInputController::WaitForInputAsync() {
    const CancelSource race;
    // Runs on every way out, exceptions included, so a manual handler that lost to the switch does
    // not go on waiting for a click.
    const Finally cancelLoser([&race] { race.Cancel(); });
    const Completion<> switchedToAuto;
    const auto modeChanges = _autoCombatModel.InputMode.Changed.Subscribe([switchedToAuto](auto&, auto& mode) {
        if (mode == PlayerInputMode::Auto) switchedToAuto.Set();
    });

    auto input = GetCurrentInputHandler().GetInputAsync(race.token());
    // The AI handlers finish without waiting, so in practice only a manual choice gets here.
    if (!input.done()) co_await WhenAny({input, switchedToAuto.task()});
    // Still unfinished means that the switch came first. If the player's choice is already there,
    // it is kept, even if the mode has changed as well.
    if (!input.done()) input = _playerClassicAutoInputHandler.GetInputAsync(race.token());
    const auto action = co_await input;
    NotifyTutorial(action);
    co_return action;
}

void ClassicInputController::NotifyTutorial(const Classic::CombatAction& action) const {
    const auto* behaviour = _services.FtueService.GetCurrentStepBehaviour();
    // Without a current step there is no behaviour, and steps that wait for something other than
    // an ability are left alone.
    if (behaviour && (behaviour->Type == FtueStepBehaviourType::WaitForSelectAbility ||
                      behaviour->Type == FtueStepBehaviourType::WaitForSelectAnyAbility))
        _services.FtueService.TryExecuteBehaviour(action.AbilityId.ToString());
}

} // namespace Korvane::Client
