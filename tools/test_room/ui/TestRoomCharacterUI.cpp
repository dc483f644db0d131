/*
 * Keeps the character selector, the colours and the buttons on the same slot. Each change of
 * selection reaches all three through `SetSlotSelected`. Without a slot they are hidden, and keep
 * the last one they were given.
 */
#include "tools/test_room/ui/TestRoomCharacterUI.h"
#include "tools/test_room/targeting/TestRoomInteractionController.h"

namespace Korvane::Tools {

// ---- colours

void TestRoomColorButton::Created() {
    Listen(_button->Clicked, [this] { Clicked(_combatantColor); });
}

void TestRoomColorSelectorUI::InitializeButtons() {
    // One handler serves all buttons, because each sends its own colour with the click.
    for (const auto& button : _buttons) Listen(button->Clicked, [this](auto color) { Colorize(color); });
}

void TestRoomColorSelectorUI::Colorize(Model::CharacterColor combatantColor) const {
    if (_currentCharacter) _currentCharacter->SetColor(combatantColor);
}

// ---- the panel

void TestRoomCharacterUI::Setup(const TestRoomData::UIContext& uiContext,
                                TestRoomInteractionController& interactionController) {
    _buttonController->Setup(uiContext);
    _colorSelector->InitializeButtons();
    _characterSelector->Setup(uiContext);
    // The panel starts hidden and hears only later changes, so the first slot has to be selected
    // after this setup to show it.
    SetSlotSelected(nullptr);
    Listen(interactionController.OnSelectedSlotChanged, [this](const auto& slot) { SetSlotSelected(slot); });
}

void TestRoomCharacterUI::SetSlotSelected(const Ref<TestRoomCharacterSlot>& slot) const {
    HideUI(!slot);
    if (!slot) return;
    _characterSelector->SetSelectedSlot(*slot);
    _colorSelector->SetCharacter(*slot);
    _buttonController->SetCharacter(*slot);
}

void TestRoomCharacterUI::HideUI(bool shouldBeHidden) const {
    _characterSelector->object().SetActive(!shouldBeHidden);
    _colorSelector->object().SetActive(!shouldBeHidden);
    _buttonController->object().SetActive(!shouldBeHidden);
}

} // namespace Korvane::Tools
