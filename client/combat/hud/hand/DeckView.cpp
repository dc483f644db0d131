/*
 * Shows the hand as a row of pooled card views and plays its changes one by one. Card changes and
 * deck moves become events in a queue; a single run takes them from the front, awaits each
 * animation and then slides the cards to their slots. After MoveDeckDown new events start no run
 * of their own until MoveDeckUp plays them. Drags reorder a copy of the row, which stays only if
 * the presenter accepts the drop. Several flags decide whether input is on, and each setter
 * updates both input handlers.
 */
#include "client/combat/hud/hand/DeckView.h"
#include "client/combat/CombatService.h"
#include "client/combat/hud/hand/CardInfoView.h"
#include "client/combat/hud/hand/DeckAnimationComponent.h"
#include "client/combat/hud/hand/MergeIndicatorComponent.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "client/presentation/cards/CardAnimationComponent.h"
#include "client/presentation/cards/CardEffectFactory.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "common/tasks/Waits.h"
#include "engine/assets/Resources.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include <fmt/format.h>

namespace Korvane::Client {
using Combat::Hybrid::CardLostReason;

static constexpr const char* CardTemplatePath = "UI/Cards/Card";
static constexpr double NeighborMoveSeconds = 0.2;

// An absent id gives the size of the list, which callers have to test before indexing.
static int IndexOfCard(const std::vector<Ref<CardView>>& cards, const Guid& cardId) {
    return int(std::ranges::find(cards, cardId, [](const auto& card) { return card->CardId; }) - cards.begin());
}

void DeckView::Construct(std::shared_ptr<IDeckPresenter> presenter, DragHandler& dragHandler, TapHandler& tapHandler,
                         const CardViewPoolAdapterFactory& cardPoolFactory, const CombatService& combatService) {
    _presenter = std::move(presenter);
    _dragHandler = &dragHandler;
    _tapHandler = &tapHandler;
    _cardPoolFactory = &cardPoolFactory;
    _combatService = &combatService;
    CheckInputAvailability();
    Listen(dragHandler.OnStartDraggingCallback, [this](CardView& card) { OnStartDraggingCard(card); });
    Listen(dragHandler.OnDraggingCallback,
           [this](CardView& card, vec2 delta, bool isNearHand) { OnDraggingCard(card, delta, isNearHand); });
    Listen(dragHandler.OnEndDraggingCallback,
           [this](CardView& card, bool isDropped) { OnEndDraggingCard(card, isDropped); });
    // Comes last, because from here on model events and signals may call the view, which needs the
    // members set above.
    _presenter->Initialize(*this);
}

void DeckView::Destroyed() {
    if (_cardPool) _cardPool->Clear();
}

void DeckView::Updated() {
    const auto isLocked = [](const auto& card) { return !card->IsInteractable(); };
    const bool canPlay = _isDeckUp && AcceptsInput() && _combatService->CanHaveUserInteraction();
    // With an empty row all_of is true, so the hint also shows when no card is left.
    _skipHint->SetActive(canPlay && std::ranges::all_of(_cards, isLocked));
    if (!canPlay) _tapHint->SetActive(false);
}

// ---- the cards

CardInfoView& DeckView::CardInfo() const { return *_cardInfoView; }

Ref<CardView> DeckView::GetCardView(const Guid& cardId) const {
    const int index = IndexOfCard(_cards, cardId);
    return index < std::ssize(_cards) ? _cards[index] : Ref<CardView>();
}

void DeckView::SetCardViews(CardViews cards) {
    _cards = std::move(cards);
    for (int index = 0; const auto& card : _cards) card->object().tag = fmt::format("Card{0}", index++);
}

// Built on first use, from the combatants of that moment. A view in the row came from here, so
// code that returns one may use _cardPool directly.
CardViewPoolAdapter& DeckView::CardPool() {
    if (!_cardPool)
        _cardPool = _cardPoolFactory->Create(Resources::Load<CardView>(CardTemplatePath),
                                             _combatService->GetCurrentCombatants());
    return *_cardPool;
}

void DeckView::PrepareCards() {
    if (!Screen::Get().hasWindow()) return;
    for (const auto& hero : _combatService->GetCurrentCombatants())
        for (const auto& abilityId : GetAbilityIds(*hero->Blueprint, Model::AbilityType::Active)) {
            auto& view = CardPool().Get(abilityId, Model::AbilitySubType::Attack, false, object());
            Screen::Get().Prepare(view.object());
            CardPool().Return(view);
        }
}

// The index may run up to the size, which appends. Inserted at 1 into a row of three, the card
// gets slot 1 of 4 and the row is tagged Card0 to Card3.
CardView& DeckView::InsertCard(std::size_t index, const Card& card, bool playLockAnimation) {
    auto& view = CardPool().Get(card, *_deckContainer);
    auto cards = _cards;
    cards.insert(cards.begin() + index, view);
    SetCardViews(std::move(cards));
    view.object().position = Grid().GetSlotPosition(index, _cards.size());
    // DisableCard looks the view up by id, so the card must be in the row by now.
    if (std::ranges::count(ListAbilitiesDisabled, card.Ability->Id)) DisableCard(card, playLockAnimation);
    return view;
}

/// Takes a card out of the row; its view stays where it is. Absent if the card is not shown.
Ref<CardView> DeckView::TakeCard(const Guid& cardId) {
    const auto view = GetCardView(cardId);
    if (!view) return {};
    Log::Instance().Info(fmt::format("Remove Card index ={} ID = {}", IndexOfCard(_cards, cardId), cardId.ToString()));
    view->object().tag = "Untagged";
    auto cards = _cards;
    std::erase(cards, view);
    SetCardViews(std::move(cards));
    return view;
}

/// From the middle of the row to where a card is out of sight.
float DeckView::DistanceToOutside() const {
    const float screenWidth = object().GetInParents<Canvas>()->object().rect().size.x;
    // A canvas 1920 wide and a card of 200 give 1060. A configured offset of -1200 would win with
    // 1200, one of -1000 would not.
    return std::max(-_positionOutsizeDeckContainer, screenWidth / 2 + _cardSize / 2);
}

void DeckView::SelectCard(const Card& card) {
    const auto selected = GetCardView(card.Id);
    if (!selected) return;
    for (const auto& view : _cards) {
        view == selected ? view->ResetPosition() : view->MoveToUnselectedPosition();
        view->ClearCardEffect();
    }
    selected->AddCardEffect(CardEffect::CardSelectGreen);
    _cardInfoView->Set(card.Ability->Name, card.Ability->Description);
    _cardInfoView->Show(selected->object().AnchoredPosition());
}

void DeckView::UnselectCard(const Card& card) {
    const auto view = GetCardView(card.Id);
    if (!view) return;
    view->ResetPosition();
    view->ClearCardEffect();
}

void DeckView::DisableCard(const Card& card, bool playAnimation) {
    const auto view = GetCardView(card.Id);
    if (!view) return;
    if (!playAnimation) return view->DisableCardStateWithoutAnimation();
    if (_isDeckUp) return view->DisableCardState();
    // With the deck down the lock animation would be missed, so interaction stops now and the
    // animation waits for the deck to rise.
    view->DisableCardInteraction();
    _pendingLocks.push_back(card.Id);
}

void DeckView::EnableCard(const Card& card, bool withAnimation) {
    // A lock that was still waiting has not been animated, so it is lifted without an unlock
    // animation.
    const bool wasPending = std::erase(_pendingLocks, card.Id) > 0;
    if (const auto view = GetCardView(card.Id))
        withAnimation && !wasPending ? view->EnableCardState() : view->EnableCardStateWithoutAnimation();
}

void DeckView::ShowCardAdvantage(const Card& card) {
    if (const auto view = GetCardView(card.Id)) view->DisplayCardAdvantage();
}

// ---- the input gate

void DeckView::SetIsExecutingAbility(bool isExecuting) {
    _isExecutingAbility = isExecuting;
    CheckInputAvailability();
}

void DeckView::SetForceDisableInput(bool isDisabled) {
    _forceDisableInput = isDisabled;
    CheckInputAvailability();
}

void DeckView::SetIsOnCardAnimation(bool isAnimating) {
    _isOnCardAnimation = isAnimating;
    CheckInputAvailability();
}

void DeckView::CheckInputAvailability() const {
    if (!AcceptsInput()) {
        _tapHandler->DisableInput();
        _dragHandler->DisableInput();
    } else {
        _tapHandler->EnableInput();
        _dragHandler->EnableInput();
    }
}

// ---- the animation queue

void DeckView::AddCard(const Card& card) { Enqueue(AddCardAnimationEvent{card}); }

void DeckView::RemoveCard(const Card& card, CardLostReason reason) {
    if (reason == CardLostReason::CardPlayed) return Enqueue(RemoveCardUseAnimationEvent{card.Id});
    if (reason == CardLostReason::CharacterDied) return Enqueue(RemoveCardCharacterDieAnimationEvent{card.Id});
    Enqueue(RemoveCardAnimationEvent{card.Id});
}

void DeckView::MergeCards(const std::array<Card, 2>& lostCards, const Card& newCard) {
    Enqueue(MergeCardAnimationEvent{lostCards, newCard});
}

void DeckView::MoveDeckDown(bool isInputAvailable) {
    _shouldQueueAnimation = true;
    SetForceDisableInput(true);
    // A run in progress may still hold a raise, so then the move down is queued even if the flag
    // says the deck is down.
    if (!_isDeckUp && !_isOnCardAnimation) return; // the queued deal is for the player to see
    _animationEvents.push_back(MoveDeckDownAnimationEvent{isInputAvailable});
    ExecuteAnimationQueue();
}

void DeckView::MoveDeckUp() {
    _shouldQueueAnimation = false;
    // A move down that has not played yet belongs to the turn that is over. From [Add A, Down, Add
    // B] the queue becomes [Up, Add A, Add B], so the deal is seen.
    std::erase_if(_animationEvents, [](auto& event) { return holds_alternative<MoveDeckDownAnimationEvent>(event); });
    _animationEvents.push_front(MoveDeckUpAnimationEvent());
    ExecuteAnimationQueue();
    // Lifted after the run has set its own flag, so that input does not open ahead of the
    // animations.
    SetForceDisableInput(false);
}

void DeckView::Enqueue(CardAnimationEvent event) {
    _animationEvents.push_back(std::move(event));
    // While events are held back, a run already in progress still picks this one up.
    if (!_shouldQueueAnimation) ExecuteAnimationQueue();
}

/// Does nothing while it is running. An animation that fails is logged and skipped.
Task<> DeckView::ExecuteAnimationQueue() {
    if (_isOnCardAnimation) co_return;
    SetIsOnCardAnimation(true);
    // Checked anew each round, so events pushed during an animation are played by the same run.
    while (!_animationEvents.empty()) {
        // Taken out before it plays, because the sweep looks at the front for the events after its
        // own.
        const auto next = std::move(_animationEvents.front());
        _animationEvents.pop_front();
        co_await TryAwait(std::visit([this](const auto& event) { return Play(event); }, next), "a card animation");
        co_await SlideCards();
    }
    SetIsOnCardAnimation(false);
}

Task<> DeckView::SlideCards() const {
    return _deckAnimationComponent->PlayTweenAnimation(_cards, Grid().GetAllSlotPositions(_cards.size()));
}

Task<> DeckView::Play(SlideCardsAnimationEvent) { co_return; }

Task<> DeckView::Play(AddCardAnimationEvent event) {
    AudioWrapper::Instance().PostEvent("UI_Cards_Deal");
    Log::Instance().Info(fmt::format("Add Card index ={} ID = {}", _cards.size(), event.AddCard.Id.ToString()));
    // Only x is overwritten: the card waits out of sight to the left at its slot's height, and the
    // slide after this event brings it in.
    InsertCard(_cards.size(), event.AddCard, true).object().position.x = -DistanceToOutside();
    co_return;
}

Task<> DeckView::Play(RemoveCardUseAnimationEvent event) {
    return RemoveAfter(&CardAnimationComponent::PlayUseAnimation, event.RemoveCard);
}

Task<> DeckView::Play(RemoveCardCharacterDieAnimationEvent event) {
    return RemoveAfter(&CardAnimationComponent::PlayDieAnimation, event.RemoveCard);
}

Task<> DeckView::RemoveAfter(Task<> (CardAnimationComponent::*animation)(), Guid cardId) {
    const auto view = TakeCard(cardId);
    if (!view) co_return;
    view->object().SetLastSibling();
    co_await (view->CardAnimationComponent().*animation)();
    // The view goes back only when its animation is over, as the pool may hand it out for another
    // card.
    _cardPool->Return(*view);
}

Task<> DeckView::Play(RemoveCardAnimationEvent event) {
    co_await NextFrame(); // by then the rest of the reshuffle is queued
    CardViews views{TakeCard(event.RemoveCard)};
    const auto isNext = [this] {
        return !_animationEvents.empty() && holds_alternative<RemoveCardAnimationEvent>(_animationEvents.front());
    };
    // Takes the whole series off the queue: with A playing and [Remove B, Remove C, Add D]
    // waiting, A, B and C are swept together and Add D stays.
    for (; isNext(); _animationEvents.pop_front())
        views.push_back(TakeCard(std::get<RemoveCardAnimationEvent>(_animationEvents.front()).RemoveCard));
    // A card that was not in the row gave an empty reference.
    std::erase(views, nullptr);
    co_await _deckAnimationComponent->PlaySweepAnimation(views, DistanceToOutside());
    for (const auto& view : views) _cardPool->Return(*view);
}

Task<> DeckView::Play(MergeCardAnimationEvent event) {
    AudioWrapper::Instance().PostEvent("UI_Cards_Merge");
    const auto &rightId = event.CardsLost[0].Id, &leftId = event.CardsLost[1].Id;
    // Read before the cards are taken out, while both still have their places. From places 2 and 3
    // in a row of five, counted from zero, it is 2; with three cards left, the new one lands
    // between those from places 1 and 4.
    const int index = std::min(IndexOfCard(_cards, rightId), IndexOfCard(_cards, leftId));
    const auto right = TakeCard(rightId), left = TakeCard(leftId);
    Log::Instance().Info(fmt::format("Insert Card index ={}", index));
    auto& merged = InsertCard(index, event.NewCard, false);
    Log::Instance().Info(
        fmt::format("Merge Card {0} + {1} = {2}", rightId.ToString(), leftId.ToString(), merged.CardId.ToString()));
    co_await _deckAnimationComponent->PlayMergeAnimation(*left, *right, merged);
    co_await SlideCards();
    _cardPool->Return(*left);
    _cardPool->Return(*right);
}

Task<> DeckView::Play(MoveDeckUpAnimationEvent) {
    co_await PlayDeckAnimation(true, _moveDeckUpTimeline);
    // The list is emptied before the locks play. A card removed in the meantime has no view and is
    // passed over.
    for (const auto& cardId : std::exchange(_pendingLocks, {}))
        if (const auto view = GetCardView(cardId)) view->DisableCardState();
}

Task<> DeckView::Play(MoveDeckDownAnimationEvent event) {
    return PlayDeckAnimation(false, event.IsInputAvailable ? _moveDeckDownTimeline : _moveDeckDownNotAvailableTimeline);
}

Task<> DeckView::PlayDeckAnimation(bool isUp, std::shared_ptr<const Timeline> timeline) {
    // The flag turns when the move starts, so a card locked during the raise is animated at once.
    // A move to where the deck already is ends here.
    if (std::exchange(_isDeckUp, isUp) == isUp) co_return;
    _playableDirector->timeline = timeline;
    co_await PlayAsync(*_playableDirector);
}

// ---- dragging

void DeckView::OnStartDraggingCard(CardView& card) {
    KillTweens(card.object()); // it may be sliding back from the last drag
    _draggingCards = _cards;
    _presenter->StartDragging(card);
}

void DeckView::OnDraggingCard(CardView& card, vec2 delta, bool isNearHand) {
    // On a canvas 1920 wide and a screen of 960 pixels it is 2, so a finger move of 10 pixels
    // shifts the card by 20 units.
    const float unitsPerPixel = object().GetInParents<Canvas>()->object().rect().size.x / Screen::Get().size().x;
    float& x = card.object().position.x; // it stays in its row
    x += delta.x * unitsPerPixel;
    int index = IndexOfCard(_draggingCards, card.CardId);
    const int target = Grid().GetIndexWhenDragging(index, x, delta.x, _draggingCards.size());
    // Goes one place at a time so that each neighbour passed makes room: from 1 to 3 it swaps 1
    // with 2, then 2 with 3.
    for (const int step = target > index ? 1 : -1; index != target; index += step)
        SwapDraggingCards(index, index + step);
    _tapHint->SetActive(!isNearHand);
}

void DeckView::SwapDraggingCards(int dragIndex, int affectedIndex) {
    auto& affected = _draggingCards[affectedIndex]->object();
    KillTweens(affected);
    Tween::To(affected, &Transform::position, Grid().GetSlotPosition(dragIndex, _draggingCards.size()),
              NeighborMoveSeconds);
    std::swap(_draggingCards[dragIndex], _draggingCards[affectedIndex]);
    const int swappedPair = std::min(dragIndex, affectedIndex);
    // Pair n is the cards n and n + 1. Swapping 1 and 2 changes the pairs 0, 1 and 2; those
    // outside the row are skipped by the callee.
    for (const int pair : {swappedPair - 1, swappedPair, swappedPair + 1}) CheckAndDisplayMergeableIndicator(pair);
}

void DeckView::CheckAndDisplayMergeableIndicator(int pairIndex) const {
    const int count = _draggingCards.size();
    if (pairIndex < 0 || pairIndex + 1 >= count) return;
    if (_presenter->HasMergeableNeighbor(_draggingCards[pairIndex]->CardId, _draggingCards[pairIndex + 1]->CardId))
        _mergeIndicatorComponent->DisplayMergeEffect(pairIndex, Grid().GetPositionBetweenCard(pairIndex, count));
    else
        _mergeIndicatorComponent->HideMergeEffect(pairIndex);
}

void DeckView::OnEndDraggingCard(CardView& card, bool isDropped) {
    card.MoveEnded();
    _mergeIndicatorComponent->HideAllMergeIndicators();
    // A drop in the old order needs no message, so the card just slides back as after a cancelled
    // drag.
    if (isDropped && _draggingCards != _cards)
        DropCard(card);
    else
        SlideCards(); // outside the queue, whose end would switch input on again
}

void DeckView::DropCard(const CardView& card) {
    const auto previous = _cards;
    SetCardViews(_draggingCards);
    _animationEvents.push_front(SlideCardsAnimationEvent()); // ahead of what the move causes
    // The new order is set before asking, so the slide and the changes that the move causes start
    // from it.
    if (!_presenter->MoveCards({card.CardId, IndexOfCard(_cards, card.CardId)})) {
        SetCardViews(previous);
        // The first slide may already have started with the refused order, so another one follows
        // for the restored row.
        _animationEvents.push_back(SlideCardsAnimationEvent());
    }
    ExecuteAnimationQueue();
}

} // namespace Korvane::Client
