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
    const bool fillsEmptyHand = _hand.Cards().empty();
    _hand.Cards().reserve(8); // the usual hands fit
    Deck deck;
    while (!_hand.IsFull()) {
        if (deck.empty()) deck = PrepareDeck(fillsEmptyHand);
        if (deck.empty()) return;
        const auto& [owner, ability] = deck[std::size_t(_state.Random->Next(0, int(deck.size())))];
        const bool isSpecial = ability->Ability->Type == AbilityType::Special;
        const int level = isSpecial ? 1 : DrawLevel(level1Weight, level2Weight, level3Weight);
        if (isSpecial) SetUltimateCharge(*owner, 0);
        _hand.AddCard(*owner, *ability, level);
        if (isSpecial || fillsEmptyHand) deck.clear(); // otherwise a draw leaves the deck as it is
    }
}

CardController::Deck CardController::PrepareDeck(bool fillsEmptyHand) const {
    CombatantList alive;
    for (auto& combatant : _state.CurrentTurnOrder.CurrentTeam->Combatants)
        if (combatant.IsAlive()) alive.push_back(&combatant);

    Deck deck;
    const auto add = [&](CombatantState* owner, auto abilities) {
        for (const auto& ability : abilities) deck.emplace_back(owner, &ability);
    };
    for (auto* combatant : alive)
        if (combatant->UltimateCharge == _ultimateChargeCapacity) add(combatant, combatant->GetSpecialAbilities());
    if (!deck.empty()) return deck;

    if (fillsEmptyHand) {
        // Give every combatant at least one card, as far as the hand size allows.
        const auto& cards = _hand.Cards();
        const auto without = Filter(alive, [&](const CombatantState& combatant) {
            return !std::ranges::count(cards, &combatant, &Card::Owner);
        });
        if (int(without.size()) >= _hand.GetHandSize() - int(cards.size())) alive = without;
    }
    for (auto* combatant : alive) add(combatant, combatant->GetNormalAbilities());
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
