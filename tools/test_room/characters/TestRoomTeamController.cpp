/*
 * Sets up one side of the room and answers what can be aimed at on it. `Setup` has to run first,
 * because `CreateCharacters` reads `OtherTeam` and a click on the enemy side writes to
 * `Targeting`. Clicks go out through `OnSlotClicked`.
 */
#include "tools/test_room/characters/TestRoomTeamController.h"
#include "tools/test_room/TestRoomController.h"

namespace Korvane::Tools {

// ---- targets

TestRoomTeamTargeting::TestRoomTeamTargeting(const TestRoomTeamController& team)
    : _testRoomTeamController(team), _primaryTargetSlot(team.Slots().at(0)) {}

TestRoomSlots TestRoomTeamTargeting::GetAllFilledSlots() const {
    auto slots = _testRoomTeamController.Slots();
    std::erase_if(slots, [](const auto& slot) { return !slot->CharacterView; });
    return slots;
}

Client::TargetViews TestRoomTeamTargeting::GetAllAvailableTargets() const {
    Client::TargetViews views;
    for (const auto& slot : GetAllFilledSlots()) views.push_back(slot->CharacterView);
    return views;
}

Ref<Client::TargetView> TestRoomTeamTargeting::GetPrimaryTarget() const {
    // A primary slot that is empty stays primary. The fallback only covers this call, so the slot
    // is preferred again once it is loaded.
    if (_primaryTargetSlot->CharacterView) return _primaryTargetSlot->CharacterView;
    const auto views = GetAllAvailableTargets();
    return views.empty() ? nullptr : views.front();
}

// ---- the side

void TestRoomTeamController::Setup(TestRoomTeamController& otherTeam) {
    OtherTeam = otherTeam;
    Targeting.emplace(*this);
}

void TestRoomTeamController::CreateCharacters(const TestRoomController& roomController,
                                              const TestRoomData::TeamContext& teamContext) {
    // The first slot decides for the whole side, so a side needs at least one.
    IsActiveTeam = _characters.at(0)->IsPlayer();
    const auto& starters = IsActiveTeam ? teamContext.StartPlayerCharacters : teamContext.StartEnemyCharacters;
    // With 3 slots and 5 starters, the last two starters are left out.
    for (std::size_t i = 0; i < std::min(_characters.size(), starters.size()); ++i) {
        auto& slot = *_characters[i];
        Listen(slot.OnClicked, [this](auto& clicked) { CharacterClicked(clicked); });
        slot.Setup(*this);
        slot.SetTarget(OtherTeam->Slots().at(0), OtherTeam);
        roomController.LoadCharacter(slot, starters[i]);
    }
}

void TestRoomTeamController::CharacterClicked(TestRoomCharacterSlot& slot) {
    OnSlotClicked(slot, *this);
    // On the player side a click leaves the primary target as it was.
    if (!IsActiveTeam) Targeting->SetPrimaryTargetSlot(slot);
}

} // namespace Korvane::Tools
