#include "client/tutorial/hand/FtueHandPresenters.h"
#include "client/tutorial/FtueService.h"

namespace Korvane::Client {

static void AdvanceTutorial(FtueService& ftueService, bool isUserInteraction) {
    ftueService.GoToNextStepBehaviour();
    ftueService.TryExecuteBehaviour("", isUserInteraction);
}

bool FtueDeckPresenter::VerifyIfCanPlayCard(const Card& card) {
    using enum FtueStepBehaviourType;
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    const bool isAwaitedCard = awaited->Type == WaitForCardUse && awaited->Card.Id == card.Id;
    if (!isAwaitedCard && awaited->Type != WaitForAnyCardUse) return false;
    AdvanceTutorial(_ftueService, true);
    return true;
}

bool FtueDeckPresenter::VerifyIfCanMoveCard(const CardPosition& cardPosition) {
    using enum FtueStepBehaviourType;
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    const bool isAwaitedMove = awaited->Type == WaitForCardMove && awaited->Card.Id == cardPosition.Id &&
                               awaited->CardPosition == cardPosition.Position;
    if (!isAwaitedMove && awaited->Type != WaitForAnyCardMove) return false;
    AdvanceTutorial(_ftueService, isAwaitedMove);
    return true;
}

bool FtueMovesCounterPresenter::VerifyIfCanSkipTurn() {
    const auto* awaited = _ftueService.GetCurrentStepBehaviour();
    if (!awaited) return true;
    if (awaited->Type != FtueStepBehaviourType::WaitForSkipMovement) return false;
    AdvanceTutorial(_ftueService, false);
    return true;
}

bool FtueMovesCounterPresenter::AcceptsEveryMove() const { return _ftueService.IsOnFtueCombat(); }

} // namespace Korvane::Client
