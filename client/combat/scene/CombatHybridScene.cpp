#include "client/combat/scene/CombatHybridScene.h"
#include "client/combat/CombatService.h"
#include "client/combat/CombatStateExtension.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/directors/CombatInitializedDirector.h"
#include "client/combat/directors/TurnStartedDirector.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/directors/abilities/HybridAbilityExecutionDirector.h"
#include "client/combat/end/CombatEndedDirector.h"
#include "client/combat/end/CombatValidation.h"
#include "client/combat/results/VisualStatusEffectUpdater.h"
#include "client/combat/scene/HybridBattleSetup.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/events/SignalBus.h"
#include "engine/assets/DiContainerAdapter.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/CombatClients.h"
#include "model/map/Dungeon.h"

namespace Korvane::Client {
using Combat::Hybrid::CombatAction;

void CombatHybridScene::CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) {
    SetUpHybridBattle(services(), *combatState,
                      {_characterPlayCardFlashEffectTemplate, _characterPlayUltimateCardFlashEffectTemplate});
    _combatManager = services().Gateway.Combat().CreateCombatManager();
    auto& view = services().DiContainer.InstantiateTemplateForComponent<CombatCameraMovementView>(
        _combatCameraMovementViewTemplate->object(), _dungeonSettings->object());
    view.AddSubscription(_combatManager->WaveCompleted.Subscribe([&view](auto&) { view.WaveEnded(); }));
    _cardSubDirector.emplace(*_combatManager, *combatState, services().CombatService);
    CreateTeamsLoader();
    _combatDirectorController.emplace(CreateDirectorFactories(*_combatManager, signature));
    _inputController.emplace(*combatState, CreatePlayerInput());
    _combatManager->Initialize(std::move(combatState));
}

void CombatHybridScene::CreateTeamsLoader() {
    auto& model = services().CombatService.CombatModel;
    _characterEffectsHandler.emplace(services().SignalBus);
    _teamsLoader = std::make_unique<HybridCombatPresentationTeamsLoader>(
        *_characterEffectsHandler, _dungeonSettings, *_targets,
        [this](const auto& combatant) { ShowDetails(combatant); });
    _ultimateMeterChanged = model.OnUltimateMeterChanged.Subscribe([](const auto& meter) { // also after a card move
        if (auto* hero = meter.Target ? FindPresentation(*meter.Target) : nullptr)
            hero->SetUltimateCharge(meter.CurrentCharge);
    });
}

CombatDirectorController::Factories
CombatHybridScene::CreateDirectorFactories(Combat::Hybrid::CombatManager& combatManager, const std::string& signature) {
    const auto createValidation = [&services = services(), signature](const Combat::CombatState& combatState) {
        return CreateValidation(services, combatState.Dungeon.Dungeon->Id, services.Gateway.Combat(),
                                Combat::Hybrid::GetCombatActions(combatState), signature);
    };
    return {
        std::make_shared<HybridCombatInitializedDirectorFactory>(combatManager, *_teamsLoader, *_cardSubDirector),
        std::make_shared<HybridWaveStartedDirectorFactory>(combatManager, services(), *_environment, *_teamsLoader,
                                                           *_markersSubDirector),
        std::make_shared<HybridTurnStartedDirectorFactory>(combatManager, services(), *_markersSubDirector,
                                                           *_taskDelayer, *_cardSubDirector),
        std::make_shared<HybridAbilityExecutionDirectorFactory>(combatManager, services(), *_environment,
                                                                *_cardSubDirector),
        std::make_shared<CombatEndedDirectorFactory<HybridCombatEndedDirector>>(combatManager, services(),
                                                                                createValidation),
    };
}

std::unique_ptr<IHybridInputHandler> CombatHybridScene::CreatePlayerInput() {
    return std::make_unique<PlayerHybridInputHandler>(*_targets, services().SignalBus);
}

void CombatHybridScene::StopBattle() {
    _inputCancellation.Cancel();
    if (_combatDirectorController) _combatDirectorController->Terminate();
    if (_cardSubDirector) _cardSubDirector->Terminate();
    _characterEffectsHandler.reset();
    _ultimateMeterChanged = {};
    services().CombatService.Terminate();
}

// ---- turns

Task<> CombatHybridScene::ExecutionLoop() {
    while (ShouldRunCombat()) {
        const bool turnEnded = StartNextTurn(*_combatManager);
        services().CombatService.SetWhenAllEnemiesAreDefeated(false);
        co_await RunDirectors();
        if (!turnEnded && !IsWaveCompleted()) {
            // Not the number of the living: a hero who falls to poison as the turn starts leaves its move behind.
            if (IsPlayerTurn(state())) services().CombatService.SetMovesCounter(state().Players.Moves);
            co_await WaitForInputAndExecuteAbility();
            _markersSubDirector->EndTurn();
        }
    }
}

/// Card events that no director has resolved are shown afterwards.
Task<> CombatHybridScene::RunDirectors() {
    co_await _combatDirectorController->ExecuteAsync();
    _cardSubDirector->ResolveCardEvents();
}

Task<> CombatHybridScene::WaitForInputAndExecuteAbility() {
    auto& combatService = services().CombatService;
    auto& signals = services().SignalBus;
    const auto& team = *state().CurrentTurnOrder.CurrentTeam;
    for (bool endsTurn = false; !endsTurn && team.Moves > 0 && ShouldRunCombat() && !IsWaveCompleted();) {
        ValidateIfTargetIsAlive();
        if (IsPlayerTurn(state()) && !_markers->IsShown(MarkerType::SelectedEnemy)) // each action hides it
            _markersSubDirector->UpdatePlayerMarkers();
        combatService.SetWhenCardsCanBePlayed(true);
        signals.Fire(HybridCombatBackStateSignal{true});
        _inputCancellation = {};
        const auto action = co_await _inputController->WaitForInputAsync(_inputCancellation.token());
        signals.Fire(HybridCombatBackStateSignal{false});
        if (!ShouldRunCombat()) co_return;
        if (!CanExecute(action)) continue;

        _markersSubDirector->HideAllMarkers();
        combatService.SetWhenCardsCanBePlayed(false);
        signals.Fire(HybridCombatAbilityStatusSignal{true, action.CardId});
        co_await ExecuteAbility(action);
        signals.Fire(HybridCombatAbilityStatusSignal{false, action.CardId});
        combatService.SetWhenAllEnemiesAreDefeated(IsWaveCompleted());
        endsTurn = action.CardId == Guid();
    }
}

Task<> CombatHybridScene::ExecuteAbility(CombatAction action) {
    co_await ExecuteOnWorker([manager = _combatManager, action] { manager->Execute(action); });
    co_await RunDirectors();
    // An effect that made somebody act has ended only after the last director was created.
    VisualStatusEffectUpdater::RemoveEnded(StatusEffectsSnapshot(CombatantsOnField(state())));
}

/// Whether the card can be used now. The combat engine would reject an invalid action.
bool CombatHybridScene::CanExecute(const CombatAction& action) const {
    if (action.CardId == Guid()) return true;
    const auto& hand = state().CurrentTurnOrder.CurrentTeam->Hand;
    const auto card = std::ranges::find(hand, action.CardId, &Combat::Hybrid::Card::Id);
    return card != hand.end() && (action.Position || CanPlay(*card));
}

/// Aims at another enemy if the selected one has died, and tells the music how many are left.
void CombatHybridScene::ValidateIfTargetIsAlive() {
    if (const auto* target = _targets->Npc(); target && target->IsDead())
        if (const auto enemies = GetTargetableEnemies(state()); !enemies.empty()) _targets->TrySet(*enemies.front());
    AudioWrapper::Instance().PostEventArgs("OnEnemyCountAudioEvent", OnEnemyCountAudioEventArgs{state()});
}

} // namespace Korvane::Client
