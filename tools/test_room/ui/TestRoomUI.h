#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Slider.h"
#include "tools/test_room/ui/TestRoomCharacterUI.h"
#include "tools/test_room/ui/TestRoomEnvironmentSelectorUI.h"

namespace Korvane::Client {
class ISceneService;
}

namespace Korvane::Tools {
class TestRoomUI;

/// The controls that belong to no character: exit, side, automatic play and its time offset.
class TestRoomUIButtons : public Component {
public:
    Event<bool> OnActiveTeamSet, OnAutoCombatSet;
    Event<float> OnTimeOffsetChanged; // in seconds
    Ref<Toggle> ActiveTeamToggle, AutoCombatToggle;

    void Construct(Client::ISceneService& sceneService) { _sceneService = &sceneService; }
    void Setup(TestRoomUI& testRoomUI);
    void SetAutoCombatOff() const { AutoCombatToggle->Set(false); }
    BOOST_DESCRIBE_CLASS(TestRoomUIButtons, (Component), (ActiveTeamToggle, AutoCombatToggle), (),
                         (_exitButton, _timeOffsetSlider, _maxValue, _textValue))

private:
    void ActiveTeamToggled(bool toggled) const;
    void TimeOffsetChanged(float sliderValue) const;
    void Exit() const;

    Ref<Button> _exitButton;
    Ref<Slider> _timeOffsetSlider;
    float _maxValue = 0; // the offset at the slider's end
    Ref<Label> _textValue;
    Client::ISceneService* _sceneService = nullptr;
};

/// The room's controls and the keys H, C and T. It must stand outside its canvas, which H hides.
class TestRoomUI : public Component {
public:
    Event<TestRoomCharacterSlot&, CharacterEntry> OnCharacterSelected;
    Event<const std::optional<std::string>&> OnEnvironmentSelected; // none: the bare room
    Event<bool> OnTeamChanged;                                      // true: the player side
    Event<bool> OnAutoCombatSet;
    Event<float> OnTimeOffsetChanged;

    void Setup(const TestRoomData::UIContext& uiContext, TestRoomInteractionController& interactionController);
    void SetSlotSelected(const Ref<TestRoomCharacterSlot>& slot) const { _characterUI->SetSlotSelected(slot); }
    void SetAutoCombatOff() const { _buttons->SetAutoCombatOff(); }
    BOOST_DESCRIBE_CLASS(TestRoomUI, (Component), (), (), (_canvas, _characterUI, _environmentUI, _buttons))

private:
    void Updated() override;

    Ref<Canvas> _canvas;
    Ref<TestRoomCharacterUI> _characterUI;
    Ref<TestRoomEnvironmentSelectorUI> _environmentUI;
    Ref<TestRoomUIButtons> _buttons;
};

/// Hides and shows its object's children with the key V.
class TestRoomHideUI : public Component {
public:
    BOOST_DESCRIBE_CLASS(TestRoomHideUI, (Component), (), (), (_hide))

private:
    void Updated() override;
    bool _hide = false; // whether they are hidden
};

} // namespace Korvane::Tools
