#pragma once
#include "model/abilities/Ability.h"

namespace Korvane::Combat {
class AbilityState;
class CombatantState;
} // namespace Korvane::Combat

namespace Korvane::Combat::Hybrid {
using namespace Model;

/// Lets one fighter use one of its abilities at a level from 1 to 3.
struct Card {
    Guid Id;
    Guid AbilityStateId; // of the owner's ability
    std::shared_ptr<const Model::Ability> Ability;
    int Level = 1;
    const CombatantState* Owner = nullptr; // null for a card that belongs to no battle
    const AbilityState* State = nullptr;
};

enum class CardLostReason { CharacterDied, CardPlayed, Reshuffle };
DESCRIBE_ENUM(CardLostReason, CharacterDied, CardPlayed, Reshuffle)

struct CardEventArgs {
    Hybrid::Card Card;
};
struct CardLostEventArgs {
    Hybrid::Card Card;
    CardLostReason Reason{};
};
struct CardMergeEventArgs {
    Card NewCard;
    std::array<Card, 2> LostCards; // in hand order
};
struct UltimateMeterEventArgs {
    Guid CombatantId;
    int CurrentCharge = 0;
    CombatantState* Target = nullptr;
};

} // namespace Korvane::Combat::Hybrid
