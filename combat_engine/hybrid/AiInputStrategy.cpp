#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Combat::Hybrid {

std::vector<const Card*> GetPrioritizedCards(const CombatState& state) {
    auto& team = *state.CurrentTurnOrder.CurrentTeam;
    std::vector<const Card*> cards;
    for (const auto& card : team.Hand)
        if (CanPlayCard(team, card)) cards.push_back(&card);
    std::ranges::stable_sort(cards, std::greater(), [](const Card* card) {
        return std::pair(card->Ability->Type == AbilityType::Special, card->Level);
    });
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
