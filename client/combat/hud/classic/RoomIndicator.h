#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
class ITinyMessengerService;

/// Announces a room of a Classic battle. It closes when its animation sends `_eventCompleted`.
class RoomIndicator : public UiBase {
public:
    void Construct(ITinyMessengerService& messenger);
    /// Counts from 1. Starts the animation.
    void SetRoom(int currentRoom, int maxRoom);
    BOOST_DESCRIBE_CLASS(RoomIndicator, (UiBase), (), (), (_currentRoom, _maxRoom, _animator, _eventCompleted))

private:
    Ref<Label> _currentRoom, _maxRoom;
    Ref<TimelinePlayer> _animator;
    std::string _eventCompleted;
};

} // namespace Korvane::Client
