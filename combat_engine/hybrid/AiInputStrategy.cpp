#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Combat::Hybrid {

CardList GetPrioritizedCards(const CombatState& state) {
    const auto priority = [](const Card* card) {
        return std::pair(card->Ability->Type == AbilityType::Special, card->Level);
    };
    CardList cards;
    for (const auto& card : state.CurrentTurnOrder.CurrentTeam->Hand)
        if (CanPlay(card))
            cards.insert(std::ranges::upper_bound(cards, priority(&card), std::greater(), priority), &card);
    return cards;
}

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto cards = GetPrioritizedCards(state);
    if (cards.empty()) return {};
    Options options;
    for (const auto* card : cards) options.push_back(card->Ability);
    const auto& order = state.CurrentTurnOrder;
    // In a wave without a leader there is no current combatant until the first card is played.
    const auto& actor = order.CurrentCombatant ? *order.CurrentCombatant : order.CurrentTeam->Combatants[0];
    const auto [option, targets] = Choose(state, actor, options);
    return {.CardId = cards[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Hybrid
