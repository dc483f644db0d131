/*
 * Keeps a list of the hand's cards with their states, in step with the combat model, and drives
 * the deck view from it. Model events change the list first and then reach the view, which queues
 * its animations, so the list can be ahead of what is on screen. Taps and finished drags come the
 * other way: they pass the checks here and go out as messages on the signal bus. Entries are added
 * and removed only on model events, never directly by a tap or a drag.
 */
#include "client/combat/hud/hand/DeckPresenter.h"
#include "client/combat/CombatService.h"
#include "client/combat/directors/WaveStartedDirector.h"
#include "client/combat/hud/hand/CardInfoView.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/foundation/log/ILog.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/CardsSettings.h"
#include "client/presentation/cards/input/TapHandler.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "model/heroes/ElementalAffinities.h"
#include <fmt/format.h>

namespace Korvane::Client {

// The view calls this at the end of its own setup. The pointer has to be set before the
// subscriptions, since their handlers use it unchecked.
void DeckPresenter::Initialize(IDeckView& deckView) {
    _deckView = &deckView;
    _deckView->ResetAnimationQueue();
    ListenToModel();
    ListenToSignals();
}

void DeckPresenter::ListenToModel() {
    auto& model = _combatService.CombatModel;
    const auto listen = [this](auto& event, auto handler) { _subscriptions.push_back(event.Subscribe(handler)); };
    listen(model.OnCardAdd, [this](const auto& added) {
        AddCardState(added.Card);
        _deckView->AddCard(added.Card);
    });
    listen(model.OnCardRemove, [this](const auto& lost) {
        RemoveCardState(lost.Card);
        _deckView->RemoveCard(lost.Card, lost.Reason);
    });
    listen(model.OnCardMerge, [this](const auto& merge) {
        for (const auto& card : merge.LostCards) RemoveCardState(card);
        AddCardState(merge.NewCard);
        _deckView->MergeCards(merge.LostCards, merge.NewCard);
    });
    listen(model.CurrentCombatantType.Changed, [this](auto, auto current) { TurnStarted(current); });
    listen(model.OnAbilityDisabled, [this](const Guid& abilityId) { SetAbilityDisabled(abilityId, true); });
    listen(model.OnAbilityEnabled, [this](const Guid& abilityId) { SetAbilityDisabled(abilityId, false); });
}

void DeckPresenter::ListenToSignals() {
    _signals.Add<CardTapSignal>([this](const auto& tap) { OnTapCard(tap); });
    _signals.Add<CardLongTapSignal>([this](const auto& tap) { OnLongTapCard(tap.CardId); });
    _signals.Add<CardReleaseSignal>([this](auto&) {
        if (std::ranges::count(_cardStates, CardState::Selected, &Entry::state)) UnselectAllCards(); // there was no tap
    });
    _signals.Add<SelectEnemyTargetSignal>([this](const auto& selected) { OnSelectEnemyTarget(*selected.Combatant); });
    _signals.Add<WaveStartedSignal>([this](const auto& started) {
        if (started.IsFirstWave) _deckView->PrepareCards(); // the loading screen is still there
        UnselectAllCards();
        _deckView->MoveDeckDown(true);
    });
    _signals.Add<HybridCombatAbilityStatusSignal>(
        [this](const auto& status) { _deckView->SetIsExecutingAbility(status.IsExecutingAbility); });
}

// ---- the hand

const DeckPresenter::Entry* DeckPresenter::TryGetCardStateById(const Guid& cardId) const {
    for (const auto& entry : _cardStates)
        if (entry.card.Id == cardId) return &entry;
    Log::Instance().Warning(fmt::format("No card with id {0} found in the cad state.", cardId.ToString()));
    return nullptr;
}

void DeckPresenter::AddCardState(const Card& card) {
    // A card drawn while its ability is disabled starts out disabled. The view reads the same list
    // when it inserts the card.
    const bool isDisabled = std::ranges::count(_deckView->ListAbilitiesDisabled, card.Ability->Id);
    _cardStates.push_back({card, isDisabled ? CardState::Disabled : CardState::Unselected});
}

void DeckPresenter::RemoveCardState(const Card& card) {
    const auto removed = std::ranges::find(_cardStates, card.Id, [](const Entry& entry) { return entry.card.Id; });
    if (removed == _cardStates.end()) return;
    // Unselecting leaves the number of entries alone, so the iterator stays valid for the erase.
    if (removed->state == CardState::Selected) UnselectAllCards(); // another finger may hold it
    _cardStates.erase(removed);
}

void DeckPresenter::TurnStarted(CombatantType current) {
    UnselectAllCards();
    // During the Npc turn the deck is down and the view holds back card changes; raising it plays
    // them.
    current == CombatantType::Npc ? _deckView->MoveDeckDown(true) : _deckView->MoveDeckUp();
}

void DeckPresenter::SetAbilityDisabled(const Guid& abilityId, bool isDisabled) {
    auto& disabled = _deckView->ListAbilitiesDisabled;
    // A repeated event for the same ability stops here, so the list gets each id once and no lock
    // plays twice.
    if (bool(std::ranges::count(disabled, abilityId)) == isDisabled) return;
    if (isDisabled)
        disabled.push_back(abilityId);
    else
        std::erase(disabled, abilityId);
    for (auto& [card, state] : _cardStates) {
        if (card.Ability->Id != abilityId) continue;
        state = isDisabled ? CardState::Disabled : CardState::Unselected;
        // A card still waiting in the view's queue has no view yet, so there is nothing to lock
        // now; InsertCard reads the list later.
        isDisabled ? _deckView->DisableCard(card, true) : _deckView->EnableCard(card, true);
    }
}

void DeckPresenter::OnSelectEnemyTarget(const Combatant& enemy) const {
    for (const auto& [card, state] : _cardStates) {
        const auto color = _heroColorProvider.GetHeroColor(card.Ability->Id);
        if (ElementalAffinities::Get(color).StrongTo == enemy.Color) _deckView->ShowCardAdvantage(card);
    }
}

// ---- taps

void DeckPresenter::OnTapCard(const CardTapSignal& tap) {
    Log::Instance().Info("Signal received " + tap.CardId.ToString());
    const auto* entry = TryGetCardStateById(tap.CardId);
    if (!entry || entry->state == CardState::Disabled) return;
    // A copy, because the message sent by PlayCard can lead to the removal of this entry while the
    // card is still in use.
    const auto card = entry->card;
    if (entry->state == CardState::Selected) UnselectAllCards(); // unless another finger has done so
    // The limit is the sum of both thresholds. If they were 0.5 and 0.3, a release at 0.7 seconds
    // would still play a selected card, and one at 0.9 would only unselect it.
    if (tap.Seconds < _cardsSettings.LongTapThreshold + _cardsSettings.SelectedCardTapThreshold) PlayCard(card);
}

void DeckPresenter::OnLongTapCard(const Guid& cardId) {
    if (!TryGetCardStateById(cardId)) return;
    for (auto& [card, state] : _cardStates) {
        if (card.Id != cardId || state == CardState::Disabled) continue;
        state = CardState::Selected;
        _deckView->SelectCard(card);
    }
}

void DeckPresenter::UnselectAllCards() {
    _deckView->CardInfo().Hide();
    // Each card is reset in the view, not just the selected one, because selecting a card also
    // moves the others aside. Disabled entries keep their state.
    for (auto& [card, state] : _cardStates) {
        if (state == CardState::Selected) state = CardState::Unselected;
        _deckView->UnselectCard(card);
    }
}

void DeckPresenter::PlayCard(const Card& card) {
    AbilityCardUseMessage message(card);
    message.CardView = _deckView->GetCardView(card.Id);
    if (AcceptsInput() && VerifyIfCanPlayCard(card)) _signalBus.Fire(message);
}

/// Lowers the deck if there is nobody left to fight.
bool DeckPresenter::AcceptsInput() const {
    if (!_combatService.AreEnemiesDefeated()) return _combatService.CanHaveUserInteraction();
    _deckView->MoveDeckDown(false);
    return false;
}

// ---- drags

void DeckPresenter::StartDragging(CardView& cardView) {
    // Unselecting resets the position of each card, so it comes before the card is told that its
    // move has begun.
    UnselectAllCards();
    cardView.MoveStarted();
}

bool DeckPresenter::MoveCards(const CardPosition& cardPosition) {
    // False makes the view restore the old order; true means only that the message went out.
    if (!AcceptsInput()) return false;
    UnselectAllCards();
    if (!VerifyIfCanMoveCard(cardPosition)) return false;
    _signalBus.Fire(AbilityCardMoveMessage(cardPosition.Id, cardPosition.Position));
    return true;
}

// A merge needs the same ability and the same level: two level 1 cards of one ability match, a
// level 1 and a level 2 do not. A card that has already left the list counts as no match.
bool DeckPresenter::HasMergeableNeighbor(const Guid& movingCardId, const Guid& neighborCardId) const {
    const auto *moving = TryGetCardStateById(movingCardId), *neighbor = TryGetCardStateById(neighborCardId);
    return moving && neighbor && moving->card.Ability->Id == neighbor->card.Ability->Id &&
           moving->card.Level == neighbor->card.Level;
}

} // namespace Korvane::Client
