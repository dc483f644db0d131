#pragma once
#include "combat_engine/hybrid/Card.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class CardInfoView;
class CardView;

/// The hand on screen. Changes of the hand and moves of the deck are queued and animated one after another.
class IDeckView {
public:
    using Card = Combat::Hybrid::Card;

    std::vector<Guid> ListAbilitiesDisabled; // their cards are dealt locked

    virtual ~IDeckView() = default;

    /// Rasterizes the pictures of all cards that the team can draw.
    virtual void PrepareCards() = 0;
    virtual void AddCard(const Card& card) = 0;
    virtual void RemoveCard(const Card& card, Combat::Hybrid::CardLostReason reason) = 0;
    virtual void MergeCards(const std::array<Card, 2>& lostCards, const Card& newCard) = 0;
    /// Refuses input and holds back further changes until `MoveDeckUp`. Pass false in answer to a refused input.
    virtual void MoveDeckDown(bool isInputAvailable) = 0;
    /// Goes ahead of the queued changes.
    virtual void MoveDeckUp() = 0;
    virtual void ResetAnimationQueue() = 0;
    virtual void SetIsExecutingAbility(bool isExecuting) = 0;

    // ---- these ignore a card that is not shown
    virtual void SelectCard(const Card& card) = 0;
    virtual void UnselectCard(const Card& card) = 0;
    virtual void DisableCard(const Card& card, bool playAnimation) = 0;
    virtual void EnableCard(const Card& card, bool withAnimation) = 0;
    virtual void ShowCardAdvantage(const Card& card) = 0;

    virtual CardInfoView& CardInfo() const = 0;
    /// Absent for a card that is not shown.
    virtual Ref<CardView> GetCardView(const Guid& cardId) const = 0;
    /// In the order of the hand: from right to left.
    virtual const std::vector<Ref<CardView>>& GetCardViews() const = 0;
};

struct CardPosition {
    Guid Id;
    int Position = 0;
};

/// Decides what gestures on the hand mean.
class IDeckPresenter {
public:
    virtual ~IDeckPresenter() = default;

    /// The view owns the presenter.
    virtual void Initialize(IDeckView& deckView) = 0;
    /// A card was dropped at a new position. False if the move is refused.
    virtual bool MoveCards(const CardPosition& cardPosition) = 0;
    virtual void UnselectAllCards() = 0;
    virtual void StartDragging(CardView& cardView) = 0;
    virtual bool HasMergeableNeighbor(const Guid& movingCardId, const Guid& neighborCardId) const = 0;
};

} // namespace Korvane::Client
