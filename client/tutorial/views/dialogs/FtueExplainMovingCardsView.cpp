/*
 * Turns the page on the first tap and ends the explanation on the second.
 */
#include "client/tutorial/views/dialogs/FtueExplainMovingCardsView.h"

namespace Korvane::Client {

void FtueExplainMovingCardsView::OnButtonPress() { _isOnLastPage ? EndExplanation() : ContinueToNextExplanationStep(); }

void FtueExplainMovingCardsView::ContinueToNextExplanationStep() {
    _isOnLastPage = true;
    _animator->PlayAnimation();
    _text->text = Behaviour().AdditionalText;
    // The base class disables the button before it calls `OnButtonPress`; without this the second
    // page could not be tapped away.
    SetInputButtonInteractable(true);
}

void FtueExplainMovingCardsView::EndExplanation() {
    _animator->StopAnimation();
    DestroyObject();
    GoToNextBehaviour(true);
}

} // namespace Korvane::Client
