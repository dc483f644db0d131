#pragma once
#include "common/numbers/Guid.h"

/// What the player does with the cards of a battle. The hand fires these signals.
namespace Korvane::Client {
using Common::Guid;

/// Plays a card. Without a card it ends the turn.
struct AbilityCardUseMessage {
    Guid CardId;
};

/// Puts a card at another place of the hand.
struct AbilityCardMoveMessage {
    Guid CardId;
    int CardPosition = 0;
};

} // namespace Korvane::Client
