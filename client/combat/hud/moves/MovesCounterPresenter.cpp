/*
 * Turns battle events and card messages into calls on the view. A request to use or move a card is
 * stored with the action that will fill its pip, and the pip is filled only when the battle
 * reports that this card's ability is executing, or at once if `AcceptsEveryMove` says so. A new
 * player turn or a new maximum starts the count again.
 */
#include "client/combat/hud/moves/MovesCounterPresenter.h"
#include "client/combat/CombatService.h"
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/scene/HybridCombatSignals.h"
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"
#include "client/presentation/cards/CardView.h"
#include "combat_engine/hybrid/HandController.h"

namespace Korvane::Client {

void MovesCounterPresenter::Initialize(IMovesCounterContainerView& view) {
    _view = &view;
    auto& model = _combatService.CombatModel;
    _subscriptions.push_back(model.CurrentCombatantType.Changed.Subscribe([this](auto, CombatantType current) {
        if (current == CombatantType::Npc) return _view->SetEnemyTurn();
        _view->SetPlayerTurn();
        ResetMoves();
    }));
    _subscriptions.push_back(model.MaxMoves.Changed.Subscribe([this](int, int current) {
        _maxMoves = current;
        // The maximum falls as heroes die, so the highest one seen gives the team size. After a
        // drop from 4 to 3, the team size stays 4 and one pip is greyed.
        _teamSize = std::max(_teamSize, current);
        ResetMoves();
    }));
    _subscriptions.push_back(model.AllEnemiesDefeated.Subscribe([this](bool, bool current) {
        if (current) _view->Hide();
    }));
    _subscriptions.push_back(
        model.OnAbilityDisabled.Subscribe([this](const Guid& abilityId) { _lockedAbilities.insert(abilityId); }));
    _subscriptions.push_back(
        model.OnAbilityEnabled.Subscribe([this](const Guid& abilityId) { _lockedAbilities.erase(abilityId); }));
    _signals.Add<AbilityCardUseMessage>([this](const auto& message) { OnAbilityCardUseMessage(message); });
    _signals.Add<AbilityCardMoveMessage>([this](const auto& message) {
        OnMoveRequested(message.CardId, [this](int index) { _view->SwitchedCard(index); });
    });
    _signals.Add<HybridCombatAbilityStatusSignal>([this](const auto& status) {
        // A status that reports the end of an execution must not count as another move.
        if (status.IsExecutingAbility) OnMoveAccepted(status.CardId);
    });
}

void MovesCounterPresenter::SkipTurn() {
    // The order matters: `VerifyIfCanSkipTurn` is asked only when the player can act, and its
    // consent sends the message.
    if (_combatService.CanHaveUserInteraction() && VerifyIfCanSkipTurn()) _signalBus.Fire(AbilityCardUseMessage());
}

bool MovesCounterPresenter::HasNoPlayableCard() const {
    const auto isPlayable = [this](const Combat::Hybrid::Card& card) { // the hand locks more than the battle forbids
        return !_lockedAbilities.contains(card.Ability->Id) && CanPlay(card);
    };
    // The short circuit keeps the deck from being read while interaction is closed. An empty deck
    // counts as having no playable card.
    return _combatService.CanHaveUserInteraction() && // or a worker may be changing the cards' owners
           std::ranges::none_of(_combatService.CombatModel.Deck, isPlayable);
}

void MovesCounterPresenter::ResetMoves() {
    _currentMove = 0;
    _view->SetMovesCounter(_maxMoves, _teamSize - _maxMoves);
}

void MovesCounterPresenter::OnAbilityCardUseMessage(const AbilityCardUseMessage& message) {
    // A message without a card is a skipped turn, which fills no pip.
    if (message.CardId == Guid()) return;
    const auto& card = message.Card;
    const auto icon = card ? _abilityTypeSpriteProvider.GetMoveCounterSprite(card->Ability->SubType) : nullptr;
    // Icon and position are read now and captured by value, because the acceptance may come later.
    const auto from = message.CardView ? std::optional(message.CardView->AbilityIconTypePosition()) : std::nullopt;
    OnMoveRequested(message.CardId, [this, icon, from](int index) { _view->SelectedCard(index, icon, from); });
}

void MovesCounterPresenter::OnMoveRequested(const Guid& cardId, FillPip fillPip) {
    // A repeated request for the same card replaces the earlier one.
    _requestedMoves[cardId] = std::move(fillPip);
    if (AcceptsEveryMove()) OnMoveAccepted(cardId);
}

void MovesCounterPresenter::OnMoveAccepted(const Guid& cardId) {
    const auto accepted = _requestedMoves.extract(cardId);
    // An accepted action drops the other pending requests too, so they can't fill a pip later. The
    // accepted one was extracted first and survives this.
    _requestedMoves.clear();
    // Skips the pips of the fallen: with a team of 4 and 3 moves, the first accepted move fills
    // pip 1 and the next pip 2. A card without a request leaves the count alone.
    if (accepted) accepted.mapped()(_teamSize - _maxMoves + _currentMove++);
}

} // namespace Korvane::Client
