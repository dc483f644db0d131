#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Combat::Hybrid {

std::vector<const Card*> GetPrioritizedCards(const CombatState& state) {
    auto& team = *state.CurrentTurnOrder.CurrentTeam;
    const auto priority = [](const Card* card) {
        return std::pair(card->Ability->Type == AbilityType::Special, card->Level);
    };
    std::vector<const Card*> cards;
    cards.reserve(team.Hand.size());
    for (const auto& card : team.Hand)
        if (CanPlayCard(team, card))
            cards.insert(std::ranges::upper_bound(cards, priority(&card), std::greater(), priority), &card);
    return cards;
}

CombatAction AiInputStrategy::Execute(const CombatState& state) {
    const auto cards = GetPrioritizedCards(state);
    if (cards.empty()) return {};
    std::vector<const Ability*> options;
    for (const auto* card : cards) options.push_back(card->Ability.get());
    const auto& order = state.CurrentTurnOrder;
    // In a wave without a leader there is no current combatant until the first card is played.
    const auto& actor = order.CurrentCombatant ? *order.CurrentCombatant : order.CurrentTeam->Combatants[0];
    const auto [option, targets] = Choose(state, actor, options);
    return {.CardId = cards[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Hybrid
