#pragma once
#include "model/abilities/Ability.h"

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Combat::Hybrid {
using namespace Model;

/// Lets one fighter use one of its abilities at a level from 1 to 3.
struct Card {
    Guid Id;
    CombatantState* Owner = nullptr;
    const Model::Ability* Ability = nullptr;
    int Level = 1;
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
