#pragma once
#include "engine/render/renderers/LineRenderer.h"
#include "tools/test_room/characters/TestRoomTeamController.h"

namespace Korvane::Client {
class ITinyMessengerService;
struct TriggerDamageOnTargetMessage;
} // namespace Korvane::Client

namespace Korvane::Tools {
class TestRoomInteractionController;

/// Draws a line from the selected character to a ring at its target, and makes the targeted side flinch when a
/// timeline signals a hit.
class TestRoomTargeting : public Component {
public:
    void Construct(Client::ITinyMessengerService& messenger) { _tinyMessengerService = &messenger; }
    void Setup(TestRoomInteractionController& interactionController, TestRoomCharacterSlot& selectedSlot,
               TestRoomCharacterSlot& enemySlot);

    /// A new slot takes over the current target; the same slot again aims at the first slot of the other side.
    void SetCharacter(const Ref<TestRoomCharacterSlot>& slot);
    void SetTargetSlot(TestRoomCharacterSlot& target);
    /// Aims the selected slot at the target.
    void SetTargetingToActiveCharacter() const;
    /// It is hidden unless the selected slot is loaded.
    void UpdateDisplay() const;
    BOOST_DESCRIBE_CLASS(TestRoomTargeting, (Component), (), (), (_radiusDisplay, _targetingLine))

private:
    void Created() override;
    void OnTriggerDamageOnTarget(const Client::TriggerDamageOnTargetMessage& eventArgs) const;

    Ref<ProceduralDiscMesh> _radiusDisplay;
    Ref<LineRenderer> _targetingLine;
    Client::ITinyMessengerService* _tinyMessengerService = nullptr;
    Ref<TestRoomCharacterSlot> _currentlyTargetedSlot, _currentlySelectedSlot;
    Ref<TestRoomTeamController> _currentlyTargetedTeam;
};

} // namespace Korvane::Tools
