/*
 * Declares the link between the combat model and a deck view: events come in through
 * subscriptions, a list of entries remembers the cards, and accepted taps and moves go out on the
 * signal bus. The view must be handed to Initialize before the other methods are called, and must
 * stay alive while they are in use, because only a plain pointer is kept. Subclasses can veto a
 * play or a move through the two virtual checks.
 */
#pragma once
#include "client/combat/hud/hand/IDeckView.h"
#include "client/foundation/messages/SignalSubscriptions.h"
#include "model/heroes/Combatant.h"

namespace Korvane::Client {
class CombatService;
class HeroColorProvider;
struct CardsSettings;
struct CardTapSignal;

// Selected is a held card with its info open. A disabled card ignores taps until its ability is
// enabled again.
enum class CardState { Selected, Unselected, Disabled };

/// Mirrors the battle's hand in a deck view, and turns taps and drags into card messages.
class DeckPresenter : public IDeckPresenter {
public:
    using Card = Combat::Hybrid::Card;

    DeckPresenter(CombatService& combatService, ISignalBusAdapter& signalBus,
                  const HeroColorProvider& heroColorProvider, const CardsSettings& cardsSettings)
        : _combatService(combatService), _signalBus(signalBus), _heroColorProvider(heroColorProvider),
          _cardsSettings(cardsSettings), _signals(signalBus) {}

    void Initialize(IDeckView& deckView) override;
    bool MoveCards(const CardPosition& cardPosition) override;
    void UnselectAllCards() override;
    void StartDragging(CardView& cardView) override;
    bool HasMergeableNeighbor(const Guid& movingCardId, const Guid& neighborCardId) const override;

protected:
    /// Asked last: when one of them returns true, the message is sent.
    virtual bool VerifyIfCanPlayCard(const Card&) { return true; }
    virtual bool VerifyIfCanMoveCard(const CardPosition&) { return true; }

private:
    struct Entry {
        Card card;
        CardState state;
    };

    void ListenToModel();
    void ListenToSignals();
    const Entry* TryGetCardStateById(const Guid& cardId) const;
    void AddCardState(const Card& card);
    void RemoveCardState(const Card& card);
    void TurnStarted(Model::CombatantType current);
    void OnTapCard(const CardTapSignal& tap);
    void OnLongTapCard(const Guid& cardId);
    void PlayCard(const Card& card);
    bool AcceptsInput() const;
    void OnSelectEnemyTarget(const Model::Combatant& enemy) const;
    void SetAbilityDisabled(const Guid& abilityId, bool isDisabled);

    CombatService& _combatService;
    ISignalBusAdapter& _signalBus;
    const HeroColorProvider& _heroColorProvider;
    const CardsSettings& _cardsSettings;
    IDeckView* _deckView = nullptr;
    // In the order in which the cards arrived. A drag does not reorder it, so places in the row
    // come from the view.
    std::vector<Entry> _cardStates;
    std::vector<Subscription> _subscriptions;
    SignalSubscriptions _signals;
};

} // namespace Korvane::Client
