#pragma once
#include "tools/test_room/characters/TestRoomTeamController.h"

namespace Korvane::Tools {
class TestRoomUI;

/// Which side is controlled, which of its slots is selected, and which slot of the other side is the target.
class TestRoomInteractionController {
public:
    Event<const Ref<TestRoomCharacterSlot>&> OnSelectedSlotChanged;
    Event<TestRoomCharacterSlot&> OnTargetChanged;
    Event<TestRoomTeamController&> OnSelectedTeamChanged;

    void Setup(TestRoomUI& ui, TestRoomTeamController& playerTeam, TestRoomTeamController& enemyTeam);
    const Ref<TestRoomCharacterSlot>& CurrentlySelectedSlot() const { return _currentlySelectedSlot; }

    // ---- these do nothing if nothing changes
    void SetSelectedSlot(const Ref<TestRoomCharacterSlot>& selectedSlot);
    /// Also selects its first slot and targets the other side's primary target.
    void SetSelectedTeam(TestRoomTeamController& selectedTeam);
    void SetSelectedTargetSlot(TestRoomCharacterSlot& targetSlot);
    void SetActiveTeam(bool playerTeam) { SetSelectedTeam(playerTeam ? *_playerTeam : *_enemyTeam); }

private:
    void CharacterClicked(TestRoomCharacterSlot& characterSlot, const TestRoomTeamController& team);

    Ref<TestRoomTeamController> _playerTeam, _enemyTeam, _currentSelectedTeam;
    Ref<TestRoomCharacterSlot> _currentlySelectedSlot, _currentTarget;
    std::vector<Subscription> _subscriptions;
};

} // namespace Korvane::Tools
