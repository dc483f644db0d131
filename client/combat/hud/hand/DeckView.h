#pragma once
#include "client/combat/hud/hand/CardAnimationEvents.h"
#include "client/combat/hud/hand/GridLayout.h"
#include "client/combat/hud/hand/IDeckView.h"
#include "client/presentation/cards/CardViewPoolAdapter.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include <deque>

namespace Korvane::Client {
class CardAnimationComponent;
class CombatService;
class DeckAnimationComponent;
class DragHandler;
class MergeIndicatorComponent;
class TapHandler;

/// The hand of a Hybrid battle. It listens from its injection on, also while it is inactive. Its cards are tagged
/// "Card0", "Card1" and so on.
class DeckView : public Component, public IDeckView {
public:
    void Construct(std::shared_ptr<IDeckPresenter> presenter, DragHandler& dragHandler, TapHandler& tapHandler,
                   const CardViewPoolAdapterFactory& cardPoolFactory, const CombatService& combatService);

    void PrepareCards() override;
    void AddCard(const Card& card) override;
    void RemoveCard(const Card& card, Combat::Hybrid::CardLostReason reason) override;
    void MergeCards(const std::array<Card, 2>& lostCards, const Card& newCard) override;
    void MoveDeckDown(bool isInputAvailable) override;
    void MoveDeckUp() override;
    void ResetAnimationQueue() override { _animationEvents.clear(); }

    void SelectCard(const Card& card) override;
    void UnselectCard(const Card& card) override;
    void UnselectAllCards() { _presenter->UnselectAllCards(); }
    /// While the deck is down, the lock's animation waits for it to rise.
    void DisableCard(const Card& card, bool playAnimation) override;
    void EnableCard(const Card& card, bool withAnimation) override;
    void ShowCardAdvantage(const Card& card) override;

    CardInfoView& CardInfo() const override;
    Ref<CardView> GetCardView(const Guid& cardId) const override;
    const std::vector<Ref<CardView>>& GetCardViews() const override { return _cards; }

    // ---- the reasons to refuse input, besides a running animation
    void SetIsExecutingAbility(bool isExecuting) override;
    void SetForceDisableInput(bool isDisabled);

    BOOST_DESCRIBE_CLASS(DeckView, (Component), (), (),
                         (_cardSize, _spaceBetweenCards, _positionOutsizeDeckContainer, _moveDeckUpTimeline,
                          _moveDeckDownTimeline, _moveDeckDownNotAvailableTimeline, _playableDirector, _deckContainer,
                          _deckAnimationComponent, _cardInfoView, _mergeIndicatorComponent, _skipHint, _tapHint))

private:
    using CardViews = std::vector<Ref<CardView>>;

    void Updated() override;
    void Destroyed() override;
    GridLayout Grid() const { return {_cardSize, _spaceBetweenCards}; }
    float DistanceToOutside() const;
    void SetCardViews(CardViews cards);
    CardViewPoolAdapter& CardPool();
    CardView& InsertCard(std::size_t index, const Card& card, bool playLockAnimation);
    Ref<CardView> TakeCard(const Guid& cardId);
    void SetIsOnCardAnimation(bool isAnimating);
    bool AcceptsInput() const { return !_isOnCardAnimation && !_forceDisableInput && !_isExecutingAbility; }
    void CheckInputAvailability() const;

    void Enqueue(CardAnimationEvent event);
    Task<> ExecuteAnimationQueue();
    Task<> SlideCards() const;
    Task<> Play(SlideCardsAnimationEvent);
    Task<> Play(AddCardAnimationEvent event);
    Task<> Play(RemoveCardUseAnimationEvent event);
    Task<> Play(RemoveCardCharacterDieAnimationEvent event);
    Task<> Play(RemoveCardAnimationEvent event);
    Task<> Play(MergeCardAnimationEvent event);
    Task<> Play(MoveDeckUpAnimationEvent);
    Task<> Play(MoveDeckDownAnimationEvent event);
    Task<> RemoveAfter(Task<> (CardAnimationComponent::*animation)(), Guid cardId);
    Task<> PlayDeckAnimation(bool isUp, std::shared_ptr<const Timeline> timeline);

    void OnStartDraggingCard(CardView& card);
    void OnDraggingCard(CardView& card, vec2 delta, bool isNearHand);
    void OnEndDraggingCard(CardView& card, bool isDropped);
    void DropCard(const CardView& card);
    void SwapDraggingCards(int dragIndex, int affectedIndex);
    void CheckAndDisplayMergeableIndicator(int pairIndex) const;

    float _cardSize = 160, _spaceBetweenCards = 0;
    float _positionOutsizeDeckContainer = -1100; // the x that cards are dealt from; further out on wide screens
    std::shared_ptr<const Timeline> _moveDeckUpTimeline, _moveDeckDownTimeline, _moveDeckDownNotAvailableTimeline;
    Ref<TimelinePlayer> _playableDirector;
    Ref<SceneObject> _deckContainer;
    Ref<DeckAnimationComponent> _deckAnimationComponent;
    Ref<CardInfoView> _cardInfoView;
    Ref<MergeIndicatorComponent> _mergeIndicatorComponent;
    Ref<SceneObject> _skipHint; // shown while the player is to move and every card is locked
    Ref<SceneObject> _tapHint;  // shown from dragging a card to the battlefield until the next move

    std::shared_ptr<IDeckPresenter> _presenter;
    DragHandler* _dragHandler = nullptr;
    TapHandler* _tapHandler = nullptr;
    const CardViewPoolAdapterFactory* _cardPoolFactory = nullptr;
    const CombatService* _combatService = nullptr;
    std::unique_ptr<CardViewPoolAdapter> _cardPool; // made when it is first needed
    std::deque<CardAnimationEvent> _animationEvents;
    CardViews _cards;
    CardViews _draggingCards;          // their order during a drag
    bool _shouldQueueAnimation = true; // changes of the hand don't start the queue
    bool _isDeckUp = false;
    std::vector<Guid> _pendingLocks; // of cards that were locked while the deck was down
    bool _isOnCardAnimation = false, _forceDisableInput = true, _isExecutingAbility = false;
};

} // namespace Korvane::Client
