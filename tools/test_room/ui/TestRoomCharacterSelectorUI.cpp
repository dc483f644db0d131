/*
 * Lets the user choose a character for the selected slot. A click travels from the portrait
 * through the window to the selector, which updates its own display and raises `OnDropDownPicked`;
 * loading is left to the listener. A null entry means "None" and is passed along like any other. A
 * reload sends the current selection down the same path.
 */
#include "tools/test_room/ui/TestRoomCharacterSelectorUI.h"

namespace Korvane::Tools {

static void DisplayData(CharacterEntry assetData, Image& icon, Label& name) {
    icon.sprite = assetData ? assetData->Icon : nullptr;
    // The image is switched off both for "None" and for a character without an icon.
    icon.SetEnabled(bool(icon.sprite));
    name.text = assetData ? assetData->MenuName : "None";
}

// ---- button

void TestRoomCharacterSelectorButton::Setup(CharacterEntry assetData) {
    _assetData = assetData;
    DisplayData(assetData, *_icon, *_nameLabel);
    // The "None" button keeps the background colour of its template.
    if (assetData) _buttonBackground->color = GetColorByCharacterColor(assetData->DefaultColor);
    Listen(_button->Clicked, [this] { OnClicked(_assetData); });
}

void TestRoomCharacterSelectorButton::SetSelected(CharacterEntry assetData) const {
    // Null equals null, so "None" is marked when the slot is empty.
    const bool isSelected = assetData == _assetData;
    _selected->SetActive(isSelected);
    _nameLabel->color = isSelected ? Color{0, 0, 0, 1} : Color{1, 1, 1, 1};
}

Color TestRoomCharacterSelectorButton::GetColorByCharacterColor(Model::CharacterColor characterColor) const {
    const auto preset = std::ranges::find(_buttonColorPresets, characterColor, &ButtonColorPresets::CharacterColor);
    // At least one preset must be authored, because the fallback reads the first.
    return (preset == _buttonColorPresets.end() ? _buttonColorPresets.at(0) : *preset).ButtonColor;
}

// ---- window

void TestRoomCharacterSelectorWindow::Setup(const TestRoomData::UIContext& uiContext) {
    Listen(_backButton->Clicked, [this] { Close(); });
    CreateButton(nullptr);
    for (const auto* character : uiContext.Characters) CreateButton(character);
    Close();
}

void TestRoomCharacterSelectorWindow::CreateButton(CharacterEntry data) {
    auto& button = Copy(*_buttonTemplate, _buttonParent);
    button.Setup(data);
    Listen(button.OnClicked, [this](CharacterEntry clicked) { OnButtonClicked(clicked); });
    _buttons.emplace_back(button);
}

void TestRoomCharacterSelectorWindow::Open(CharacterEntry selectedCharacter) const {
    object().SetActive(true);
    // The marks are set on each opening, since the selection may have changed while the window was
    // closed.
    for (const auto& button : _buttons) button->SetSelected(selectedCharacter);
}

void TestRoomCharacterSelectorWindow::OnButtonClicked(CharacterEntry data) const {
    OnCharacterSelected(data);
    Close();
}

// ---- selector

void TestRoomCharacterSelectorUI::Setup(const TestRoomData::UIContext& uiContext) {
    _window->Setup(uiContext);
    Listen(_window->OnCharacterSelected, [this](CharacterEntry chosen) { OnCharacterSelected(chosen); });
    Listen(_button->Clicked, [this] { OpenSelectionWindow(); });
    Listen(_reloadButton->Clicked, [this] { Reload(); });
}

void TestRoomCharacterSelectorUI::SetSelectedSlot(TestRoomCharacterSlot& currentSlot) {
    _currentlyAffectsSlot = currentSlot;
    // The selection is copied from the slot without an event, so selecting a slot does not load
    // its character again.
    _currentSelection = currentSlot.CurrentCharacter;
    DisplayData(_currentSelection, *_selectedCharacterIcon, *_selectedCharacterName);
}

void TestRoomCharacterSelectorUI::OnCharacterSelected(CharacterEntry assetData) {
    _currentSelection = assetData;
    DisplayData(assetData, *_selectedCharacterIcon, *_selectedCharacterName);
    // Without a slot the choice is only displayed and remembered.
    if (_currentlyAffectsSlot) OnDropDownPicked(*_currentlyAffectsSlot, assetData);
}

} // namespace Korvane::Tools
