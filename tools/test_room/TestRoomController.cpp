/*
 * Connects the parts of the test room and governs its life. Initialize runs Setup, which links the
 * parts by events, and starts CreateCharacters without awaiting it. A choice in the UI goes to the
 * spawner, whose event comes back to CharacterCreated. Terminate stops play and empties the slots;
 * Destroyed shows the game's screens again.
 */
#include "tools/test_room/TestRoomController.h"
#include "client/foundation/screens/IUiService.h"

namespace Korvane::Tools {

void TestRoomController::Construct(Client::IUiService& uiService) {
    // The service must be a component as well: a cast to a reference throws std::bad_cast if it is
    // not.
    _gameScreens = dynamic_cast<Component&>(uiService).object();
}

Routine TestRoomController::Initialize(std::shared_ptr<Client::SceneContext>) {
    Setup();
    Start(CreateCharacters());
    co_return;
}

void TestRoomController::Setup() {
    _interactionController.Setup(*_UI, *_playerTeam, *_enemyTeam);
    _autoCombat->Setup(*_UI, *_playerTeam, *_enemyTeam);
    _characterSpawner->Setup();
    _environmentSpawner->Setup(_data, *_UI);
    Listen(_characterSpawner->OnCharacterSelected, [this](auto& slot) { CharacterCreated(slot); });
    Listen(_environmentSpawner->OnStageMoved, [this] { _targetingDisplay->UpdateDisplay(); });
    Listen(_autoCombat->OnActionExecuted, [this](auto&) { _targetingDisplay->UpdateDisplay(); });
    _gameScreens->SetActive(false);
    _playerTeam->Setup(*_enemyTeam);
    _enemyTeam->Setup(*_playerTeam);
    _formationController->Setup(_data, *_playerTeam, *_enemyTeam, *_targetingDisplay);
    _UI->Setup(_data->GetUIContext(), _interactionController);
    Listen(_UI->OnCharacterSelected, [this](auto& slot, CharacterEntry entry) { LoadCharacter(slot, entry); });
}

Routine TestRoomController::CreateCharacters() {
    constexpr double SecondsUntilLoaded = 0.35;
    const auto teamContext = _data->GetTeamContext();
    _playerTeam->CreateCharacters(*this, teamContext);
    _enemyTeam->CreateCharacters(*this, teamContext);
    co_await Seconds{SecondsUntilLoaded};

    if (!_interactionController.CurrentlySelectedSlot()) // a click or a key may have been faster
        _interactionController.SetSelectedSlot(_playerTeam->Slots().at(0));
    auto& selected = *_interactionController.CurrentlySelectedSlot();
    _targetingDisplay->Setup(_interactionController, selected,
                             *selected.BelongsToTeam->OtherTeam->Targeting->PrimaryTargetSlot());
}

void TestRoomController::CharacterCreated(TestRoomCharacterSlot& slot) const {
    // Compares identity, so a character that arrives in a slot other than the selected one leaves
    // the UI and the targeting display alone.
    if (&slot != _interactionController.CurrentlySelectedSlot().get()) return;
    _UI->SetSlotSelected(slot);
    _targetingDisplay->SetTargetingToActiveCharacter();
}

/// Returns the bars and the effects to their pools, which outlive the room.
void TestRoomController::Terminate() {
    // Stopped first, so that the routine cannot start another ability in a slot that is about to
    // be emptied.
    _autoCombat->SetAutoCombatActive(false);
    const auto slots = object().GetAllInChildren<TestRoomCharacterSlot>(true);
    for (const auto& slot : slots) slot->StopAbility(); // its effects may lie on other views
    // A second pass, because a single loop would clear the first slot while the abilities of later
    // ones were still playing.
    for (const auto& slot : slots) slot->ClearCharacter();
}

void TestRoomController::Destroyed() {
    if (_gameScreens) _gameScreens->SetActive(true);
}

} // namespace Korvane::Tools
