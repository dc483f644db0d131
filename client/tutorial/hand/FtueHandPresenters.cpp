#include "client/tutorial/hand/FtueHandPresenters.h"
#include "client/tutorial/FtueService.h"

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

bool FtueMovesCounterPresenter::VerifyIfCanSkipTurn() {
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    if (awaited->Type != FtueStepBehaviourType::WaitForSkipMovement) return false;
    _ftueService.Advance(*awaited);
    return true;
}

bool FtueMovesCounterPresenter::AcceptsEveryMove() const { return _ftueService.IsOnFtueCombat(); }

} // namespace Korvane::Client
