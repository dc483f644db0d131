/*
 * Turns scripted card changes into the hand's card events. Each On method builds or finds its
 * cards, raises one event and resolves it straight away. The object is its own event source: it
 * passes itself to CardSubDirector as the CardEvents.
 */
#include "client/tutorial/directors/FtueCardSubDirector.h"
#include "client/combat/CombatService.h"
#include "client/tutorial/directors/FtueLookups.h"

namespace Korvane::Client {
using Combat::Hybrid::Card;

// Bases are built in the order of the class's base list, so CardEvents exists by the time
// CardSubDirector receives it. Keep that order.
FtueCardSubDirector::FtueCardSubDirector(Combat::CombatState& combatState, CombatService& combatService,
                                         const Gateway::ApiGatewayClient& apiGatewayClient)
    : CardSubDirector(*this, combatState, combatService), _heroes(combatState.Players), _combatService(combatService),
      _apiGatewayClient(apiGatewayClient) {}

bool FtueCardSubDirector::IsPlayerTurn() const {
    // Asking whose turn it is also opens the hand for input, although the method is const.
    _combatService.SetWhenCardsCanBePlayed(true);
    return true;
}

Card FtueCardSubDirector::CreateCard(const FtueCard& card) const {
    const Guid abilityId = IdOf(card.Ability);
    Card created{card.Id, nullptr, GetAbility(_apiGatewayClient, abilityId).get(), card.Level};
    // Owner stays null if no hero has the ability. If several have it, the last one wins.
    for (auto& hero : _heroes.Combatants)
        for (const auto& ability : hero.ActiveAbilities)
            if (ability.Ability->Id == abilityId) created.Owner = &hero;
    return created;
}

const Card* FtueCardSubDirector::FindInDeck(const FtueCardPtr& card) const {
    const auto& deck = _combatService.CombatModel.Deck;
    // Cards match by id alone, and a null card is simply not found. The result points into the
    // live deck, so don't keep it across a change.
    const auto found = card ? std::ranges::find(deck, card->Id, &Card::Id) : deck.end();
    return found == deck.end() ? nullptr : &*found;
}

void FtueCardSubDirector::OnCardAdd(const FtueCard& card) {
    CardGained({CreateCard(card)});
    ResolveCardEvents();
}

void FtueCardSubDirector::OnCardRemove(const FtueCardPtr& cardRemoved, Combat::Hybrid::CardLostReason reason) {
    const auto* card = FindInDeck(cardRemoved);
    if (!card) return;
    CardLost({*card, reason});
    ResolveCardEvents();
}

void FtueCardSubDirector::OnCardMerge(const FtueCard& cardAdded, const std::vector<FtueCardPtr>& cardsToRemove) {
    // Both cards are checked before the event is raised, so a bad script entry leaves the hand as
    // it was.
    if (cardsToRemove.size() != 2 || !FindInDeck(cardsToRemove[0]) || !FindInDeck(cardsToRemove[1]))
        throw InvalidOperationException("A merge takes two cards of the hand.");
    CardMerged({CreateCard(cardAdded), {*FindInDeck(cardsToRemove[0]), *FindInDeck(cardsToRemove[1])}});
    ResolveCardEvents();
}

void FtueCardSubDirector::OnUltimateChange(const Guid& combatantGuid, int newValue) {
    UltimateMeterChanged({combatantGuid, newValue});
    ResolveCardEvents();
}

} // namespace Korvane::Client
