/*
 * Declares the part of the test room's interface that acts on one chosen character slot: a
 * selector, a row of colour buttons and the button panels. TestRoomCharacterUI holds these three
 * parts and is told of the selection through a Ref, which may be empty. The colour selector and
 * the button controller take a plain reference instead, so they need a real slot.
 */
#pragma once
#include "tools/test_room/ui/TestRoomCharacterSelectorUI.h"
#include "tools/test_room/ui/buttons/TestRoomButtonController.h"

namespace Korvane::Tools {
class TestRoomInteractionController;

class TestRoomColorButton : public Component {
public:
    Event<Model::CharacterColor> Clicked;
    BOOST_DESCRIBE_CLASS(TestRoomColorButton, (Component), (), (), (_combatantColor, _button))

private:
    void Created() override;

    Model::CharacterColor _combatantColor{};
    Ref<Button> _button;
};

/// Recolours the selected character.
class TestRoomColorSelectorUI : public Component {
public:
    void InitializeButtons();
    // Only stores the slot; its colour stays as it is.
    void SetCharacter(TestRoomCharacterSlot& character) { _currentCharacter = character; }
    BOOST_DESCRIBE_CLASS(TestRoomColorSelectorUI, (Component), (), (), (_buttons))

private:
    void Colorize(Model::CharacterColor combatantColor) const;

    std::vector<Ref<TestRoomColorButton>> _buttons;
    // Holds no slot before the first `SetCharacter`.
    Ref<TestRoomCharacterSlot> _currentCharacter;
};

/// The controls of the selected slot. They are hidden while there is none.
class TestRoomCharacterUI : public Component {
public:
    // The reference must be set, as it is not checked here. `TestRoomUI::Setup` uses this to
    // forward the selector's picks.
    TestRoomCharacterSelectorUI& CharacterSelector() const { return *_characterSelector; }
    void Setup(const TestRoomData::UIContext& uiContext, TestRoomInteractionController& interactionController);
    void SetSlotSelected(const Ref<TestRoomCharacterSlot>& slot) const;
    BOOST_DESCRIBE_CLASS(TestRoomCharacterUI, (Component), (), (),
                         (_characterSelector, _colorSelector, _buttonController))

private:
    void HideUI(bool shouldBeHidden) const;

    Ref<TestRoomCharacterSelectorUI> _characterSelector;
    Ref<TestRoomColorSelectorUI> _colorSelector;
    Ref<TestRoomButtonController> _buttonController;
};

} // namespace Korvane::Tools
