/*
 * Turns clicks and the UI's choice of side into one consistent state of controlled side, selected
 * slot and target. The setters store the new value before they raise their event, so listeners
 * that ask back see the new state.
 */
#include "tools/test_room/targeting/TestRoomInteractionController.h"
#include "tools/test_room/ui/TestRoomUI.h"

namespace Korvane::Tools {

void TestRoomInteractionController::Setup(TestRoomUI& ui, TestRoomTeamController& playerTeam,
                                          TestRoomTeamController& enemyTeam) {
    // The player side is controlled from the start without an event, so choosing it again before
    // any switch does nothing.
    _currentSelectedTeam = _playerTeam = playerTeam;
    _enemyTeam = enemyTeam;
    _subscriptions.push_back(ui.OnTeamChanged.Subscribe([this](bool isPlayerTeam) { SetActiveTeam(isPlayerTeam); }));
    for (auto* team : {&playerTeam, &enemyTeam})
        _subscriptions.push_back(
            team->OnSlotClicked.Subscribe([this](auto& slot, auto& side) { CharacterClicked(slot, side); }));
}

void TestRoomInteractionController::SetSelectedSlot(const Ref<TestRoomCharacterSlot>& selectedSlot) {
    // Null is a valid selection: it clears the old one and is announced as well.
    if (selectedSlot == _currentlySelectedSlot) return;
    if (_currentlySelectedSlot) _currentlySelectedSlot->SetSlotSelected(false);
    _currentlySelectedSlot = selectedSlot;
    if (selectedSlot) selectedSlot->SetSlotSelected(true);
    OnSelectedSlotChanged(selectedSlot);
}

void TestRoomInteractionController::SetSelectedTeam(TestRoomTeamController& selectedTeam) {
    if (&selectedTeam == _currentSelectedTeam.get()) return;
    _currentSelectedTeam = selectedTeam;
    OnSelectedTeamChanged(selectedTeam);
    // The slot goes before the target. The other way round, `TestRoomTargeting` would aim the slot
    // that is being left at a member of its own side.
    SetSelectedSlot(selectedTeam.Slots().at(0));
    SetSelectedTargetSlot(*selectedTeam.OtherTeam->Targeting->PrimaryTargetSlot());
}

void TestRoomInteractionController::SetSelectedTargetSlot(TestRoomCharacterSlot& targetSlot) {
    if (&targetSlot == _currentTarget.get()) return;
    _currentTarget = targetSlot;
    OnTargetChanged(targetSlot);
}

void TestRoomInteractionController::CharacterClicked(TestRoomCharacterSlot& characterSlot,
                                                     const TestRoomTeamController& team) {
    // The same slot can be selected or targeted, depending on which side is controlled at the
    // moment.
    if (&team == _currentSelectedTeam.get()) return SetSelectedSlot(characterSlot);
    SetSelectedTargetSlot(characterSlot);
    OnTargetChanged(characterSlot); // a click on the current target applies it again
}

} // namespace Korvane::Tools
