/*
 * Lets a tap through only once the guard accepts it and the tagged object is shown, then removes
 * its own view, clicks the object and advances the tutorial.
 */
#include "client/tutorial/views/guides/FtueWaitForUserInputBehaviour.h"
#include "client/tutorial/ObjectTagService.h"

namespace Korvane::Client {

void FtueWaitForUserInputBehaviour::OnExecute() {
    RestartTapGuard();
    Listen(_inputButton->Clicked, [this] { OnInputButtonPressed(); });
}

void FtueWaitForUserInputBehaviour::OnInputButtonPressed() {
    if (!AcceptsTap(Behaviour().WaitAmount)) return;
    auto& target = GetObjectByTag(Behaviour().ObjectTag);
    if (!target.ActiveInScene()) return;
    object().Destroy();
    Submit(target);
    GoToNextBehaviour(true);
}

} // namespace Korvane::Client
