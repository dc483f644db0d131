#include "combat_engine/hybrid/CardController.h"
#include "common/checks/Checks.h"

namespace Korvane::Combat::Hybrid {

void CardController::StartTurn() {
    _hand.RemoveCards(CardLostReason::CharacterDied, [](const Card& card) { return card.Owner->IsDead(); });
    DrawCards(0, 0, 0);
}

void CardController::Reshuffle(int level1Weight, int level2Weight, int level3Weight) {
    VerifyNotNull(_state.CurrentTurnOrder.CurrentTeam, "team"); // there is no current team while a wave starts
    _hand.RemoveCards(CardLostReason::Reshuffle, [](const Card&) { return true; });
    DrawCards(level1Weight, level2Weight, level3Weight);
}

void CardController::DrawCards(int level1Weight, int level2Weight, int level3Weight) {
    auto& cards = _hand.Cards();
    const bool isFirstHand = cards.empty();
    cards.reserve(8); // the usual hands fit
    const auto draw = [&](const Deck& deck) { return deck[std::size_t(_state.Random->Next(0, int(deck.size())))]; };

    // Full ultimate meters come first.
    while (!_hand.IsFull()) {
        const auto deck = PrepareDeck(AbilityType::Special);
        if (deck.empty()) break;
        const auto [owner, ability] = draw(deck);
        SetUltimateCharge(*owner, 0);
        _hand.AddCard(*owner, *ability, 1);
    }

    auto deck = PrepareDeck(AbilityType::Active);
    const auto hasCard = [&](const CombatantState* owner) {
        return std::ranges::count(cards, owner, &Card::Owner) > 0;
    };
    while (!_hand.IsFull()) {
        if (isFirstHand) {
            // Every fighter gets at least one card, as far as the hand size allows.
            const auto needsCard = [&](const auto& fighter) { return fighter.IsAlive() && !hasCard(&fighter); };
            const auto needed = std::ranges::count_if(_state.CurrentTurnOrder.CurrentTeam->Combatants, needsCard);
            if (needed >= _hand.GetHandSize() - std::ssize(cards))
                deck.erase(std::ranges::remove_if(deck, hasCard, &DeckEntry::Owner).begin(), deck.end());
        }
        if (deck.empty()) return;
        const auto [owner, ability] = draw(deck);
        _hand.AddCard(*owner, *ability, DrawLevel(level1Weight, level2Weight, level3Weight));
    }
}

CardController::Deck CardController::PrepareDeck(AbilityType type) const {
    Deck deck;
    for (auto& owner : _state.CurrentTurnOrder.CurrentTeam->Combatants) {
        if (owner.IsDead()) continue;
        if (type == AbilityType::Special && owner.UltimateCharge != _ultimateChargeCapacity) continue;
        for (const auto& ability : owner.ActiveAbilities)
            if (ability.Ability->Type == type) deck.emplace_back(&owner, &ability);
    }
    return deck;
}

int CardController::DrawLevel(int level1Weight, int level2Weight, int level3Weight) {
    if (!level1Weight && !level2Weight && !level3Weight) return 1;
    const auto below3 = std::int64_t(level1Weight) + level2Weight; // game data may hold any weights
    const int drawn = _state.Random->Next(0, int(below3 + level3Weight));
    return drawn >= below3 ? 3 : drawn < level1Weight ? 1 : 2;
}

void CardController::IncreaseUltimateCharge(CombatantState& combatant, int amount) {
    if (combatant.UltimateCharge >= _ultimateChargeCapacity) return;
    const auto charge = std::int64_t(combatant.UltimateCharge) + amount;
    SetUltimateCharge(combatant, int(std::min<std::int64_t>(charge, _ultimateChargeCapacity)));
}

void CardController::SetUltimateCharge(CombatantState& combatant, int charge) {
    combatant.UltimateCharge = charge;
    _events.UltimateMeterChanged({combatant.Combatant->Id, charge, &combatant});
}

} // namespace Korvane::Combat::Hybrid
