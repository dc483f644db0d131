#pragma once
#include "tools/test_room/characters/TestRoomCharacterSlot.h"

namespace Korvane::Tools {
class TestRoomController;

using TestRoomSlots = std::vector<Ref<TestRoomCharacterSlot>>;

/// Marks the point at which a side's landing skills touch down.
class TestRoomLandingSkillPosition : public Component {
    BOOST_DESCRIBE_CLASS(TestRoomLandingSkillPosition, (Component), (), (), ())
};

/// What the other side can aim at on this side.
class TestRoomTeamTargeting {
public:
    explicit TestRoomTeamTargeting(const TestRoomTeamController& team);

    /// The loaded slots, in order.
    TestRoomSlots GetAllFilledSlots() const;
    Client::TargetViews GetAllAvailableTargets() const;
    /// The view in the primary target slot, else the first one on this side, else absent.
    Ref<Client::TargetView> GetPrimaryTarget() const;
    /// The other side aims at it when it becomes controlled.
    const Ref<TestRoomCharacterSlot>& PrimaryTargetSlot() const { return _primaryTargetSlot; }
    void SetPrimaryTargetSlot(TestRoomCharacterSlot& primaryTarget) { _primaryTargetSlot = primaryTarget; }

private:
    const TestRoomTeamController& _testRoomTeamController;
    Ref<TestRoomCharacterSlot> _primaryTargetSlot;
};

/// One of the room's two sides.
class TestRoomTeamController : public Component {
public:
    Event<TestRoomCharacterSlot&, TestRoomTeamController&> OnSlotClicked;
    bool IsActiveTeam = false; // true for the player side, whichever side is controlled
    Ref<TestRoomTeamController> OtherTeam;
    std::optional<TestRoomTeamTargeting> Targeting; // set by `Setup`

    const TestRoomSlots& Slots() const { return _characters; }
    const SceneObject& LandingSkillPosition() const { return _landingSkillPosition->object(); }
    void Setup(TestRoomTeamController& otherTeam);
    /// Loads the start characters. Slots beyond their list stay empty and take no clicks.
    void CreateCharacters(const TestRoomController& roomController, const TestRoomData::TeamContext& teamContext);
    BOOST_DESCRIBE_CLASS(TestRoomTeamController, (Component), (), (), (_characters, _landingSkillPosition))

private:
    void CharacterClicked(TestRoomCharacterSlot& slot);

    TestRoomSlots _characters;
    Ref<TestRoomLandingSkillPosition> _landingSkillPosition;
};

} // namespace Korvane::Tools
