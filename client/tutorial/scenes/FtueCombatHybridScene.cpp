/*
 * Runs the scripted Hybrid battle: it builds a combat state from the heroes that the tutorial's
 * step names, sets up the battle around it and adds cards, moves and ultimate charges to what the
 * shared base does for its directors. An override does its own work before or after the base's,
 * depending on which of the two needs the other's result. CreateBattle must have run before a card
 * or a charge is handled, since it fills the optional members. Skipping stops the script first and
 * moves the tutorial on afterwards.
 */
#include "client/tutorial/scenes/FtueCombatHybridScene.h"
#include "client/combat/CombatService.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/scene/HybridBattleSetup.h"
#include "client/foundation/dialogs/GenericDialog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/foundation/screens/IUiService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/combat_state/FtueCombatStateFactory.h"
#include "client/tutorial/directors/FtueLookups.h"
#include "client/tutorial/directors/FtueTeamsLoaders.h"
#include "common/checks/Checks.h"
#include "engine/assets/DiContainerAdapter.h"
#include "gateway/ApiGatewayClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr const char* SkipFtueConfirmationDialogTitle = "Are you sure that you want to skip tutorial?";

// ---- start and end

std::shared_ptr<Combat::CombatState>
FtueCombatHybridScene::SelectCombatState(std::shared_ptr<Combat::CombatState> signedState) {
    // The whole current step is searched, so the jump is found even when it is no longer the
    // current behaviour.
    const auto* jump = FindCombatFtueBehaviour();
    if (!jump) throw InvalidOperationException("The tutorial's step names no heroes for a scripted battle.");
    FtueCombatStateFactory factory(services().Gateway.Blueprints(), services().CharacterService,
                                   _playerProfileService->Model().PlayerProfile.Value()->Id);
    return factory.CreateCombatState(signedState->Dungeon.Dungeon, jump->Characters);
}

void FtueCombatHybridScene::CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string&) {
    SetUpHybridBattle(services(), *combatState,
                      {_characterPlayCardFlashEffectTemplate, _characterPlayUltimateCardFlashEffectTemplate});
    _combatCameraMovementView = services().DiContainer.InstantiateTemplateForComponent<CombatCameraMovementView>(
        _combatCameraMovementViewTemplate->object(), _dungeonSettings->object());
    _cardSubDirector.emplace(*combatState, services().CombatService, services().Gateway);
    // Must exist before the loader, which registers the heroes' presentations with it.
    _characterEffectsHandler.emplace(services().SignalBus);
    _teamsLoader =
        std::make_unique<FtueHybridCombatPresentationTeamsLoader>(*_characterEffectsHandler, _dungeonSettings);
    AddSubscription(services().Messenger.Subscribe<ButtonEventMessage>([this](const ButtonEventMessage& pressed) {
        if (pressed.Id == ButtonIds::OpenSkipFtueConfirmationDialog) ShowSkipDialog();
    }));
}

void FtueCombatHybridScene::StopScript() {
    // The base comes first, so that the directors are stopped before the cards and the handler
    // they work with go away. Both Skip and the base's Terminate lead here, so each line has to
    // bear a second run, and also one without a battle.
    FtueCombatSceneBase::StopScript();
    if (_cardSubDirector) _cardSubDirector->Terminate();
    _characterEffectsHandler.reset();
    services().CombatService.SetWhenCardsCanBePlayed(false);
    services().CombatService.Terminate();
}

// ---- directors

FtueDirectorInputs FtueCombatHybridScene::GetDirectorInputs() {
    auto inputs = FtueCombatSceneBase::GetDirectorInputs();
    inputs.CardSubDirector = &*_cardSubDirector;
    return inputs;
}

void FtueCombatHybridScene::OnWaveEnd() {
    _combatCameraMovementView->WaveEnded();
    services().CombatService.SetWhenAllEnemiesAreDefeated(true); // hides the moves until the next turn
}

void FtueCombatHybridScene::SetWaveStartedDirector(const WaveStartedBlueprint& blueprint) {
    // The base may replace the list of heroes for the new wave, so their number is read only
    // afterwards.
    FtueCombatSceneBase::SetWaveStartedDirector(blueprint);
    services().CombatService.SetMovesCounter(int(_playerCombatants.size()));
}

static void SetCombatantTags(const Combat::CombatantList& team, const char* characterTag, const char* healthBarTag) {
    // The index is the place in the team's list and counts the fallen as well, so a tag stays with
    // its combatant as long as the list does not change. The third hero gets "PlayerCharacter2".
    for (int index = 0; const auto* combatant : team) {
        const auto& presentation = GetPresentation(*combatant);
        presentation.Transform().tag = fmt::format(fmt::runtime(characterTag), index);
        presentation.HealthBar->SetTag(fmt::format(fmt::runtime(healthBarTag), index));
        ++index;
    }
}

void FtueCombatHybridScene::SetTurnStartedDirector(const TurnStartedBlueprint& blueprint) {
    SetCombatantTags(_playerCombatants, "PlayerCharacter{0}", "PlayerCharacterHealthBar{0}");
    SetCombatantTags(_enemyCombatants, "NpcCharacter{0}", "NpcCharacterHealthBar{0}");
    services().CombatService.SetWhenAllEnemiesAreDefeated(false);
    // Only the living have a move: of three heroes with one fallen, a new wave sets the counter to
    // 3 and the next player turn sets it to 2. An enemy turn leaves it alone.
    if (blueprint.CombatantType == CombatantType::Player)
        services().CombatService.SetMovesCounter(int(GetAllAlive(_playerCombatants).size()));
    FtueCombatSceneBase::SetTurnStartedDirector(blueprint);
}

void FtueCombatHybridScene::SetAbilityExecutionDirector(const AbilityExecutionBlueprint& blueprint) {
    FtueCombatSceneBase::SetAbilityExecutionDirector(blueprint);
    for (const auto& meter : blueprint.UltimateMeter) {
        _cardSubDirector->OnUltimateChange(IdOf(meter.Character), meter.CurrentCharge);
        // A meter may name a character without a combatant or a presentation; its charge then
        // reaches the cards alone, whereas a missing target of an effect throws in the base.
        if (const auto* combatant = FindCombatant(GetDirectorInputs().AllCombatants(), IdOf(meter.Character)))
            if (const auto* presentation = FindPresentation(*combatant))
                presentation->SetUltimateCharge(meter.CurrentCharge);
    }
    Start(OnCardRemoveDelayed(blueprint.Card));
}

/// The tap that plays the card is still being handled, and its listeners look for the card in the hand.
Routine FtueCombatHybridScene::OnCardRemoveDelayed(FtueCardPtr card) {
    // The card is a parameter by value, so the coroutine keeps its own pointer over the wait.
    co_await Seconds{0.1};
    _cardSubDirector->OnCardRemove(card, Combat::Hybrid::CardLostReason::CardPlayed);
}

/// An open skip confirmation would be left behind the victory screen.
void FtueCombatHybridScene::SetCombatEndedDirector(const CombatEndedBlueprint& blueprint) {
    services().UiService.Close(_dialog);
    FtueCombatSceneBase::SetCombatEndedDirector(blueprint);
}

// The base sends just AddCard, RemoveCard and MergeCard here, so the last branch stands for
// AddCard. Adding and merging dereference the card and check it for null first; a removal passes
// the pointer on as it is. The result is true in each case, which lets the tutorial advance.
bool FtueCombatHybridScene::ExecuteCardBehaviour(const FtueStepBehaviour& behaviour) {
    if (behaviour.Type == FtueStepBehaviourType::RemoveCard)
        _cardSubDirector->OnCardRemove(behaviour.Card, behaviour.CardLostReason);
    else if (behaviour.Type == FtueStepBehaviourType::MergeCard)
        _cardSubDirector->OnCardMerge(*VerifyNotNull(behaviour.Card, "Card"), behaviour.CardsToRemove);
    else
        _cardSubDirector->OnCardAdd(*VerifyNotNull(behaviour.Card, "Card"));
    return true;
}

// ---- skipping

/// The dialog is inserted directly above the screen, because a closing banner also closes everything above it.
Task<> FtueCombatHybridScene::ShowSkipDialog() {
    auto& ui = services().UiService;
    // A press is ignored while a dialog is held, once the script has stopped, or under a loading
    // overlay.
    if (_dialog || !IsScriptRunning() || IsLoadingOverlayOpen(ui)) co_return;
    services().FtueService.EnableFtuePresenterCanvas(false);
    _dialog =
        ui.CreateAndShow(UiId::GenericDialog,
                         GenericDialogUiState{.HeaderText = SkipFtueConfirmationDialogTitle,
                                              .ButtonsData = {{"Yes", {*this, [this] { Skip(); }}},
                                                              {"No", {*this, [this, &ui] { ui.Close(_dialog); }}}},
                                              .FirstIsDestructive = true},
                         ui.CurrentScreen());
    // The wait ends through the No button as well as through SetCombatEndedDirector, so the canvas
    // comes back in both cases.
    co_await _dialog->Closed();
    if (!_isSkipped) services().FtueService.EnableFtuePresenterCanvas(true); // else the overlay ends with the scene
}

/// The step is passed at once, so that whatever still runs of it can no longer move the tutorial.
void FtueCombatHybridScene::Skip() {
    // A second press on Yes returns here, so the tutorial is moved on once.
    if (std::exchange(_isSkipped, true)) return;
    StopScript();
    // If the tutorial has already left the battle's step, advancing again would pass over the one
    // that follows.
    if (auto& tutorial = services().FtueService; tutorial.IsOnFtueCombat()) {
        tutorial.GoToNextStep();
        tutorial.GoToNextStepBehaviour();
    }
    _labyrinthService->SetCurrentIslandId(""); // this battle's dungeon is no place on the island
    _labyrinthService->IsOnExhibitionMode.Set(true);
    QuitCombat();
}

void FtueCombatHybridScene::GoToMain() {
    // In a battle that was not skipped this call has no effect. Skip sets the flag before
    // QuitCombat, so the way is open by then.
    if (_isSkipped) CombatSceneBase::GoToMain();
}

} // namespace Korvane::Client
