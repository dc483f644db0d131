#pragma once
#include "tools/test_room/characters/TestRoomCharacterSlot.h"

namespace Korvane::Tools {

/// One portrait of the selection window: `parts/test_room/CharacterButton`.
class TestRoomCharacterSelectorButton : public Component {
public:
    struct ButtonColorPresets {
        Model::CharacterColor CharacterColor{};
        Color ButtonColor;
        BOOST_DESCRIBE_CLASS(ButtonColorPresets, (), (CharacterColor, ButtonColor), (), ())
    };
    Event<CharacterEntry> OnClicked;

    void Setup(CharacterEntry assetData);
    /// Marks the button if this is its entry.
    void SetSelected(CharacterEntry assetData) const;
    BOOST_DESCRIBE_CLASS(TestRoomCharacterSelectorButton, (Component), (), (),
                         (_buttonBackground, _selected, _icon, _nameLabel, _buttonColorPresets, _button))

private:
    /// A colour without a preset gets the first one.
    Color GetColorByCharacterColor(Model::CharacterColor characterColor) const;

    Ref<Image> _buttonBackground, _icon;
    Ref<SceneObject> _selected;
    Ref<Label> _nameLabel;
    std::vector<ButtonColorPresets> _buttonColorPresets;
    CharacterEntry _assetData = nullptr;
    Ref<Button> _button;
};

/// A grid of "None" and all characters. A choice closes it.
class TestRoomCharacterSelectorWindow : public Component {
public:
    Event<CharacterEntry> OnCharacterSelected;

    void Setup(const TestRoomData::UIContext& uiContext);
    void Open(CharacterEntry selectedCharacter) const;
    void Close() const { object().SetActive(false); }
    BOOST_DESCRIBE_CLASS(TestRoomCharacterSelectorWindow, (Component), (), (),
                         (_backButton, _buttonParent, _buttonTemplate))

private:
    void CreateButton(CharacterEntry data);
    void OnButtonClicked(CharacterEntry data) const;

    Ref<Button> _backButton;
    Ref<SceneObject> _buttonParent;
    Template<TestRoomCharacterSelectorButton> _buttonTemplate;
    std::vector<Ref<TestRoomCharacterSelectorButton>> _buttons;
};

/// Shows who stands in the selected slot, and asks for another character or for the same one again.
class TestRoomCharacterSelectorUI : public Component {
public:
    Event<TestRoomCharacterSlot&, CharacterEntry> OnDropDownPicked;

    void Setup(const TestRoomData::UIContext& uiContext);
    void SetSelectedSlot(TestRoomCharacterSlot& currentSlot);
    BOOST_DESCRIBE_CLASS(TestRoomCharacterSelectorUI, (Component), (), (),
                         (_button, _reloadButton, _window, _selectedCharacterName, _selectedCharacterIcon))

private:
    void OpenSelectionWindow() const { _window->Open(_currentSelection); }
    void Reload() { OnCharacterSelected(_currentSelection); }
    void OnCharacterSelected(CharacterEntry assetData);

    Ref<Button> _button, _reloadButton;
    Ref<TestRoomCharacterSelectorWindow> _window;
    Ref<Label> _selectedCharacterName;
    Ref<Image> _selectedCharacterIcon;
    CharacterEntry _currentSelection = nullptr;
    Ref<TestRoomCharacterSlot> _currentlyAffectsSlot;
};

} // namespace Korvane::Tools
