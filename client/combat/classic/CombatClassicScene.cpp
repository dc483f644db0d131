/*
 * Sets up a Classic battle and runs its turn loop. CreateBattle builds the combat manager, the
 * director factories that listen to it and the input controller, and only then initializes the
 * manager with the state. In the loop, the manager starts a turn, the director controller shows
 * what has happened, and PlayTurn obtains an action and executes it on a worker. The battle can
 * stop during any wait, so ShouldRunCombat is asked again after each step.
 */
#include "client/combat/classic/CombatClassicScene.h"
#include "client/combat/classic/ClassicDirectors.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/directors/CombatInitializedDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/end/CombatValidation.h"
#include "client/foundation/state/GlobalStateService.h"
#include "combat_engine/classic/CombatManager.h"
#include "engine/assets/DiContainerAdapter.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {

// The screen must exist and be of the Classic type: the cast to a reference throws std::bad_cast
// for another type.
CombatClassicScreen& CombatClassicScene::Screen() const { return dynamic_cast<CombatClassicScreen&>(*_combatScreen); }

void CombatClassicScene::CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) {
    _combatManager = std::make_shared<Combat::Classic::CombatManager>(services().Gateway.CombatStateFactory());
    services().DiContainer.InstantiateTemplateForComponent<CombatCameraMovementView>(_cameraRigTemplate->object(),
                                                                                     _dungeonSettings->object());
    _teamsLoader = std::make_unique<CombatPresentationTeamsLoader>(
        _dungeonSettings, *_targets, [this](const auto& combatant) { ShowDetails(combatant); });
    // The factories take references to the manager and the teams loader, so both must have been
    // created by now.
    _combatDirectorController.emplace(CreateDirectorFactories(signature));
    _inputController.emplace(services(), *services().GlobalState.AutoCombatModelState.TryGet(), *combatState,
                             *_targets);
    // Must stay last. The pointer is moved away here, after the input controller has taken its
    // reference to the state, and the factories are already in place for whatever the manager
    // raises while it initializes.
    _combatManager->Initialize(std::move(combatState));
}

CombatDirectorController::Factories CombatClassicScene::CreateDirectorFactories(const std::string& signature) {
    // The signature is captured by value, because the combat ended factory keeps this function
    // after the parameter is gone.
    const auto createValidation = [&services = services(), signature](const Combat::CombatState& combatState) {
        return CreateValidation(services, combatState.Dungeon.Dungeon->Id, services.Gateway.ClassicCombat(),
                                Combat::Classic::GetCombatActions(combatState), signature);
    };
    auto& manager = *_combatManager;
    auto& markers = *_markersSubDirector;
    return {
        std::make_shared<CombatInitializedDirectorFactory>(manager, *_teamsLoader),
        std::make_shared<ClassicWaveStartedDirectorFactory>(manager, services(), *_environment, *_teamsLoader, markers,
                                                            Screen()),
        std::make_shared<ClassicTurnStartedDirectorFactory>(manager, services(), markers, *_taskDelayer, Screen()),
        std::make_shared<ClassicAbilityExecutionDirectorFactory>(manager, services(), *_environment, Screen()),
        std::make_shared<HideControlsDirectorFactory>(manager, markers, Screen()),
        std::make_shared<CombatEndedDirectorFactory<CombatEndedDirector>>(manager, services(), createValidation),
    };
}

void CombatClassicScene::StopBattle() {
    // Both are empty until CreateBattle has filled them, so stopping earlier does nothing.
    if (_inputController) _inputController->Terminate();
    if (_combatDirectorController) _combatDirectorController->Terminate();
}

/// An action is shown together with the start of the next turn.
Task<> CombatClassicScene::ExecutionLoop() {
    while (ShouldRunCombat()) {
        StartNextTurn(*_combatManager); // passes over those who cannot act
        // Starting a turn may itself end the battle. The loop then leaves without asking for
        // input, and the call after it plays what is still to be shown.
        if (!ShouldRunCombat()) break;
        co_await _combatDirectorController->ExecuteAsync();
        if (ShouldRunCombat()) co_await PlayTurn();
    }
    _combatDirectorController->ExecuteAsync(); // not awaited: an open quit dialog must close before the end screens
}

Task<> CombatClassicScene::PlayTurn() {
    const auto action = co_await _inputController->WaitForInputAsync();
    // The battle may have stopped while the player was choosing, in which case the action is
    // dropped.
    if (!ShouldRunCombat()) co_return;
    Screen().HideCombatantInfo();
    // The worker gets its own shared pointer and a copy of the action, so the manager stays alive
    // until Execute returns, even if the scene lets go of it.
    co_await ExecuteOnWorker([manager = _combatManager, action] { manager->Execute(action); });
    _markersSubDirector->EndTurn();
}

} // namespace Korvane::Client
