/*
 * Shows the room number over the room count and plays an animation, whose trigger message,
 * received through the subscription made in `Construct`, closes the indicator again.
 */
#include "client/combat/hud/classic/RoomIndicator.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"

namespace Korvane::Client {

void RoomIndicator::Construct(ITinyMessengerService& messenger) {
    AddSubscription(messenger.Subscribe<TriggerAnimationMessage>([this](const auto& message) {
        if (message.TriggerName == _eventCompleted) Close();
    }));
}

void RoomIndicator::SetRoom(int currentRoom, int maxRoom) {
    object().SetActive(true);
    // Room 2 of 5 reads "2" in one label and "/5" in the other.
    _currentRoom->text = std::to_string(currentRoom);
    _maxRoom->text = "/" + std::to_string(maxRoom);
    _animator->Play();
}

} // namespace Korvane::Client
