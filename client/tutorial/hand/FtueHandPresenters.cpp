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
    _ftueService.Advance(*awaited, isAwaitedMove);
    return true;
}

bool FtueMovesCounterPresenter::OffersSkipTurn() const {
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    return !awaited || awaited->Type == FtueStepBehaviourType::WaitForSkipMovement;
}

bool FtueMovesCounterPresenter::VerifyIfCanSkipTurn() {
    if (!OffersSkipTurn()) return false;
    if (const auto* awaited = _ftueService.GetCurrentStepBehaviour()) _ftueService.Advance(*awaited);
    return true;
}

bool FtueMovesCounterPresenter::AcceptsEveryMove() const { return _ftueService.IsOnFtueCombat(); }

} // namespace Korvane::Client
