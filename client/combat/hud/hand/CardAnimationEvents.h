#pragma once
#include "combat_engine/hybrid/Card.h"
#include <variant>

/// The entries of the deck's animation queue. After each of them the cards slide to their slots.
namespace Korvane::Client {

/// Only the slide.
struct SlideCardsAnimationEvent {};

struct AddCardAnimationEvent {
    Combat::Hybrid::Card AddCard;
};
struct RemoveCardUseAnimationEvent {
    Common::Guid RemoveCard;
};
struct RemoveCardCharacterDieAnimationEvent {
    Common::Guid RemoveCard;
};
/// For a reshuffle. Consecutive ones are played together.
struct RemoveCardAnimationEvent {
    Common::Guid RemoveCard;
};
struct MergeCardAnimationEvent {
    std::array<Combat::Hybrid::Card, 2> CardsLost;
    Combat::Hybrid::Card NewCard;
};
struct MoveDeckUpAnimationEvent {};
struct MoveDeckDownAnimationEvent {
    bool IsInputAvailable = true;
};

using CardAnimationEvent = std::variant<SlideCardsAnimationEvent, AddCardAnimationEvent, RemoveCardUseAnimationEvent,
                                        RemoveCardCharacterDieAnimationEvent, RemoveCardAnimationEvent,
                                        MergeCardAnimationEvent, MoveDeckUpAnimationEvent, MoveDeckDownAnimationEvent>;

} // namespace Korvane::Client
