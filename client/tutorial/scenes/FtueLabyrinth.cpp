/*
 * Waits one frame, then resumes the tutorial before the loading overlays are closed.
 */
#include "client/tutorial/scenes/FtueLabyrinth.h"
#include "client/foundation/scenes/LoadingOverlays.h"

namespace Korvane::Client {

Routine FtueLabyrinth::Initialize(std::shared_ptr<MainSceneContext>) {
    co_await NextFrame();
    ResumeTutorial();
    CloseLoadingOverlays(*_uiService);
}

} // namespace Korvane::Client
