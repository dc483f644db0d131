/*
 * Checks a card play, a card move or a skipped turn against the behaviour that the tutorial
 * currently waits for, and advances the tutorial when the awaited move passes. With no current
 * behaviour the deck lets every move through, whereas a skip must also be on offer.
 */
#include "client/tutorial/hand/FtueHandPresenters.h"
#include "client/services/tutorial/FtueService.h"

namespace Korvane::Client {

bool FtueDeckPresenter::VerifyIfCanPlayCard(const Card& card) {
    using enum FtueStepBehaviourType;
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    const bool isAwaitedCard = awaited->Type == WaitForCardUse && IdOf(awaited->Card) == card.Id;
    if (!isAwaitedCard && awaited->Type != WaitForAnyCardUse) return false;
    _ftueService.Advance(*awaited, true);
    return true;
}

bool FtueDeckPresenter::VerifyIfCanMoveCard(const CardPosition& cardPosition) {
    using enum FtueStepBehaviourType;
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    const bool isAwaitedMove = awaited->Type == WaitForCardMove && IdOf(awaited->Card) == cardPosition.Id &&
                               awaited->CardPosition == cardPosition.Position;
    if (!isAwaitedMove && awaited->Type != WaitForAnyCardMove) return false;
    // Passes true for the move that the script named and false for a free choice under
    // WaitForAnyCardMove; a played card passes true in both cases.
    _ftueService.Advance(*awaited, isAwaitedMove);
    return true;
}

bool FtueMovesCounterPresenter::IsSkipAwaited() const {
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    return awaited && awaited->Type == FtueStepBehaviourType::WaitForSkipMovement;
}

/// A real battle would stand still if a player without a playable card couldn't skip.
bool FtueMovesCounterPresenter::OffersSkipTurn() const {
    return _ftueService.IsFtueDone() || IsSkipAwaited() || (!_ftueService.IsOnFtueCombat() && HasNoPlayableCard());
}

bool FtueMovesCounterPresenter::VerifyIfCanSkipTurn() {
    if (!OffersSkipTurn()) return false;
    // A skip for want of a playable card gets this far too, and must leave the tutorial where it
    // is.
    if (IsSkipAwaited()) _ftueService.Advance(*_ftueService.GetCurrentStepBehaviour());
    return true;
}

bool FtueMovesCounterPresenter::AcceptsEveryMove() const { return _ftueService.IsOnFtueCombat(); }

} // namespace Korvane::Client
