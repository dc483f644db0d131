#pragma once
#include "client/foundation/objects/TimelineExtensions.h"
#include "engine/ui/controls/Button.h"
#include "tools/test_room/TestRoomData.h"

namespace Korvane::Tools {

/// A captioned button of one of the four panels.
class TestRoomUIButton : public Component {
public:
    void SetText(std::string text) const { _label->text = std::move(text); }
    void SetInteractable(bool interactable) const { _button->interactable = interactable; }
    BOOST_DESCRIBE_CLASS(TestRoomUIButton, (Component), (), (), (_label, _button))

protected:
    virtual void ButtonPressed() {}

private:
    void Created() override;

    Ref<Label> _label;
    Ref<Button> _button;
};

/// Plays an ability or a landing skill: `parts/test_room/AbilityButton`.
class TestRoomAbilityButton : public TestRoomUIButton {
public:
    /// A timeline that a character can play.
    struct Context {
        Context(const Timeline& timeline, int index)
            : Index(index), Label(timeline.name), Data(Client::GetKorvaneData(timeline)) {}
        Context(const Timeline& timeline, std::string label)
            : Label(std::move(label)), Data(Client::GetKorvaneData(timeline)) {}
        int Index = 0; // for `TimelineChooser::PlayAbilityTimeline`
        std::string Label;
        Client::TimelineData Data;
    };
    Event<int, double> OnButtonPressed; // the index, and the timeline's duration

    /// The caption is what follows the label's last "_".
    void Setup(const Context& context, int index);
    BOOST_DESCRIBE_CLASS(TestRoomAbilityButton, (TestRoomUIButton), (), (), ())

private:
    void ButtonPressed() override { OnButtonPressed(_index, _duration); }

    int _index = 0;
    double _duration = 0;
};

/// Sets an animator trigger: `parts/test_room/AnimationButton`.
class TestRoomAnimationButton : public TestRoomUIButton {
public:
    Event<const std::string&> OnButtonPressed;

    void Setup(const TestRoomData::AnimationData& animationData);
    BOOST_DESCRIBE_CLASS(TestRoomAnimationButton, (TestRoomUIButton), (), (), ())

private:
    void ButtonPressed() override { OnButtonPressed(_triggerName); }
    std::string _triggerName;
};

} // namespace Korvane::Tools
