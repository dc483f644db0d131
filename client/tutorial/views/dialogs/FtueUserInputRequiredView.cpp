/*
 * Presents a view and then either waits for a tap or closes it after a delay. Derived views supply
 * `Present` and `OnButtonPress`.
 */
#include "client/tutorial/views/dialogs/FtueUserInputRequiredView.h"
#include "client/foundation/audio/IAudioWrapper.h"

namespace Korvane::Client {

void FtueUserInputRequiredView::OnExecute() {
    Present();
    AudioWrapper::Instance().PostEvent("UI_Tutorial_Pop");
    SetupUserInput();
}

void FtueUserInputRequiredView::SetupUserInput() {
    const bool waitsForTap = Behaviour().ClickToContinue;
    RestartTapGuard();
    _blockerImage->receivesPointer = _inputButton->interactable = waitsForTap;
    _continueArrow->SetActive(waitsForTap);
    if (waitsForTap) return Listen(_inputButton->Clicked, [this] { OnInputButtonPressed(); });
    // `WaitAmount` delays only the closing; the tutorial is advanced right away by the next call.
    StartDestroyingObject({*this, [this] { DestroyObject(); }}, Behaviour().WaitAmount);
    GoToNextBehaviour(true);
}

void FtueUserInputRequiredView::OnInputButtonPressed() {
    if (!AcceptsTap()) return;
    // The button stays disabled unless `OnButtonPress` enables it again, as a view with a further
    // page does. The guard is restarted first, so it covers that page too.
    SetInputButtonInteractable(false);
    RestartTapGuard();
    OnButtonPress();
}

} // namespace Korvane::Client
