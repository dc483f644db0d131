#include "combat_engine/hybrid/HandController.h"
#include "common/errors/Errors.h"

namespace Korvane::Combat::Hybrid {

bool CanPlay(const Card& card) { return card.Owner->CanUse(card.Owner->GetAbility(*card.Ability)); }

static bool CanMerge(const Card& first, const Card& second) {
    return first.Owner == second.Owner && first.Ability == second.Ability &&
           first.Ability->Type == AbilityType::Active && first.Level == second.Level && first.Level < 3;
}

void HandController::AddCard(CombatantState& owner, const AbilityState& ability, int level) {
    const auto& card = Cards().emplace_back(CreateId(), &owner, ability.Ability.get(), level);
    _events.CardGained({card});
    CheckForMerges();
}

const Card& HandController::GetCard(const Guid& cardId) const {
    const auto card = std::ranges::find(Cards(), cardId, &Card::Id);
    if (card == Cards().end())
        throw ArgumentException("Can not find card with id " + cardId.ToString() + " the current hand.", "cardId");
    return *card;
}

Card HandController::PlayCard(const Guid& cardId) {
    auto card = RemoveCard(std::size_t(&GetCard(cardId) - Cards().data()), CardLostReason::CardPlayed);
    CheckForMerges();
    return card;
}

void HandController::MoveCard(const Guid& cardId, int position) {
    auto& cards = Cards();
    const auto from = std::ranges::find(cards, cardId, &Card::Id);
    if (from == cards.end()) throw InvalidOperationException("The hand doesn't hold card " + cardId.ToString() + ".");
    if (position < 0 || position >= int(cards.size()))
        throw IndexOutOfRangeException("The hand has no place " + std::to_string(position) + ".");
    const auto to = cards.begin() + position;
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    CheckForMerges();
}

Card HandController::RemoveCard(std::size_t index, CardLostReason reason) {
    auto card = std::move(Cards()[index]);
    Cards().erase(Cards().begin() + std::ptrdiff_t(index));
    _events.CardLost({card, reason});
    return card;
}

void HandController::CheckForMerges() {
    auto& cards = Cards();
    while (true) {
        const auto first = std::ranges::adjacent_find(cards, CanMerge);
        if (first == cards.end()) return;
        const auto second = first + 1;
        const Card merged{CreateId(), first->Owner, first->Ability, first->Level + 1};
        const CardMergeEventArgs args{merged, {std::exchange(*first, merged), std::move(*second)}};
        cards.erase(second);
        _events.CardMerged(args);
    }
}

} // namespace Korvane::Combat::Hybrid
