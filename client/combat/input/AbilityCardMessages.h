#pragma once
#include "common/numbers/Guid.h"

/// Card input signals, fired by the hand view.
namespace Korvane::Client {
using Common::Guid;

/// Plays a card. Without a card it ends the turn.
struct AbilityCardUseMessage {
    Guid CardId;
};

/// Moves a card to another position in the hand.
struct AbilityCardMoveMessage {
    Guid CardId;
    int CardPosition = 0;
};

} // namespace Korvane::Client
