/*
 * Keeps the selected slot, the targeted slot and the targeted side, and applies changes to the
 * selected slot's own target first and to the line and ring afterwards. Selections and targets
 * come from the interaction controller, while hits come from the messenger and are passed on as
 * `PlayDamage`.
 */
#include "tools/test_room/targeting/TestRoomTargeting.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/math/Vectors.h"
#include "tools/test_room/targeting/TestRoomInteractionController.h"

namespace Korvane::Tools {

void TestRoomTargeting::Created() {
    _targetingLine->worldSpace = true;
    // No slot is selected yet, so this hides the display.
    SetCharacter(nullptr);
    AddSubscription(_tinyMessengerService->Subscribe<Client::TriggerDamageOnTargetMessage>(
        [this](const auto& message) { OnTriggerDamageOnTarget(message); }));
}

void TestRoomTargeting::Setup(TestRoomInteractionController& interactionController, TestRoomCharacterSlot& selectedSlot,
                              TestRoomCharacterSlot& enemySlot) {
    Listen(interactionController.OnTargetChanged, [this](auto& target) { SetTargetSlot(target); });
    Listen(interactionController.OnSelectedSlotChanged, [this](const auto& slot) { SetCharacter(slot); });
    SetCharacter(selectedSlot);
    // The slot should already know its team, since hits are ignored while the targeted team is
    // absent.
    SetTargetSlot(enemySlot);
}

void TestRoomTargeting::SetCharacter(const Ref<TestRoomCharacterSlot>& slot) {
    // The exchange stores the new slot and returns the previous one, so the comparison is with the
    // slot selected before this call.
    const bool isSame = std::exchange(_currentlySelectedSlot, slot) == slot;
    if (slot && isSame)
        SetTargetSlot(*slot->BelongsToTeam->OtherTeam->Slots().at(0));
    else
        SetTargetingToActiveCharacter();
}

void TestRoomTargeting::SetTargetSlot(TestRoomCharacterSlot& target) {
    _currentlyTargetedSlot = target;
    _currentlyTargetedTeam = target.BelongsToTeam;
    SetTargetingToActiveCharacter();
}

void TestRoomTargeting::SetTargetingToActiveCharacter() const {
    if (_currentlySelectedSlot && _currentlyTargetedSlot)
        _currentlySelectedSlot->SetTarget(_currentlyTargetedSlot, _currentlyTargetedTeam);
    UpdateDisplay();
}

void TestRoomTargeting::UpdateDisplay() const {
    constexpr float RingRadius = 1, LineGap = 0.05f;
    const vec3 aboveFloor(0, 0.02f, 0);
    const auto& slot = _currentlySelectedSlot;
    // The code below reads the view's radius and the slot's target, so it must not run for an
    // empty slot. `CreateCharacters` sets a target before it loads anyone.
    object().SetActive(slot && slot->CharacterView);
    if (!object().active()) return;

    // The target's slot rather than the view's target locator, which follows neither an empty slot nor the landing.
    const vec3 from = slot->object().WorldPosition(), to = slot->Target()->object().WorldPosition();
    const vec3 direction = Normalized(to - from);
    object().SetWorldPosition(from);
    _radiusDisplay->object().SetWorldPosition(to + aboveFloor);
    _radiusDisplay->SetVertices(RingRadius, false);
    // The line runs from edge to edge: with the slots 5 apart and a character radius of 0.5, it
    // starts 0.55 from the character and ends at 4, where the ring begins.
    _targetingLine->points = {from + aboveFloor + direction * (slot->CharacterView->Data().Radius + LineGap),
                              to + aboveFloor - direction * RingRadius};
}

void TestRoomTargeting::OnTriggerDamageOnTarget(const Client::TriggerDamageOnTargetMessage& eventArgs) const {
    constexpr int WholeSide = -1;
    if (!_currentlyTargetedTeam) return;
    const auto& slots = _currentlyTargetedTeam->Slots();
    // On a side of 3 slots, -1 hits all of them, 2 hits the last, and 5 falls back to the targeted
    // slot.
    if (const int index = eventArgs.TargetIndex; index == WholeSide)
        for (const auto& slot : slots) slot->PlayDamage();
    else
        (index >= 0 && index < std::ssize(slots) ? slots[index] : _currentlyTargetedSlot)->PlayDamage();
}

} // namespace Korvane::Tools
