#pragma once
#include "tools/test_room/characters/TestRoomCharacterSlot.h"

namespace Korvane::Tools {

/// A panel whose buttons act on one slot.
class TestRoomButtonPanel : public Component {
public:
    virtual void SetActive(bool active) { object().SetActive(active); }
    virtual void SetCharacter(TestRoomCharacterSlot& character) { _character = character; }
    void SetButtonsEnabled(bool shouldBeEnabled) const;
    BOOST_DESCRIBE_CLASS(TestRoomButtonPanel, (Component), (), (), ())

protected:
    Ref<TestRoomCharacterSlot> _character;
};

/// A panel with a fixed number of buttons for timelines. Those that the character has no timeline for are hidden.
class TestRoomTimelinePanel : public TestRoomButtonPanel {
public:
    Event<double> OnButtonPressed; // a timeline of this duration has started

    void Setup(int buttonCount);
    void SetCharacter(TestRoomCharacterSlot& character) override;
    BOOST_DESCRIBE_CLASS(TestRoomTimelinePanel, (TestRoomButtonPanel), (), (), (_buttonTemplate))

protected:
    virtual TestRoomCharacterSlot::Abilities Timelines() const = 0;
    /// What `Play` gets for the timeline at this position.
    virtual int IndexOf(const TestRoomAbilityButton::Context& timeline, int position) const = 0;
    /// Returns whether it has started.
    virtual bool Play(int index) const = 0;

private:
    Template<TestRoomAbilityButton> _buttonTemplate;
    std::vector<Ref<TestRoomAbilityButton>> _abilityButtons;
};

class TestRoomAbilityButtonController : public TestRoomTimelinePanel {
    TestRoomCharacterSlot::Abilities Timelines() const override { return _character->GetAbilityData(); }
    int IndexOf(const TestRoomAbilityButton::Context& timeline, int) const override { return timeline.Index; }
    bool Play(int ability) const override { return _character->PlayAbility(ability); }
    BOOST_DESCRIBE_CLASS(TestRoomAbilityButtonController, (TestRoomTimelinePanel), (), (), ())
};

class TestRoomLandingSkillButtonController : public TestRoomTimelinePanel {
    TestRoomCharacterSlot::Abilities Timelines() const override { return _character->GetLandingSkillNames(); }
    int IndexOf(const TestRoomAbilityButton::Context&, int position) const override { return position; }
    bool Play(int version) const override { return _character->PlayLandingSkill(version > 0); }
    BOOST_DESCRIBE_CLASS(TestRoomLandingSkillButtonController, (TestRoomTimelinePanel), (), (), ())
};

/// The animator triggers of one idle pose, which its character takes when the panel is shown.
class TestRoomAnimationButtonController : public TestRoomButtonPanel {
public:
    void Setup(const std::vector<TestRoomData::AnimationData>& animations);
    void SetActive(bool active) override;
    BOOST_DESCRIBE_CLASS(TestRoomAnimationButtonController, (TestRoomButtonPanel), (), (), (_buttonTemplate, _idleMode))

private:
    Template<TestRoomAnimationButton> _buttonTemplate;
    int _idleMode = 0;
};

} // namespace Korvane::Tools
