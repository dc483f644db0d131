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
    std::vector<Option> options;
    for (const auto* card : cards)
        options.emplace_back(card->Ability.get(), &GetCombatant(*state.CurrentTurnOrder.CurrentTeam, *card));
    const auto [option, targets] = Choose(state, options);
    return {.CardId = cards[option]->Id, .SelectedCombatantIds = targets.GetIds()};
}

} // namespace Korvane::Combat::Hybrid
