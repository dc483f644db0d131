#include "client/tutorial/scenes/FtueLabyrinth.h"
#include "client/foundation/scenes/LoadingOverlays.h"
#include "client/tutorial/FtueService.h"

namespace Korvane::Client {

Routine FtueLabyrinth::Initialize(std::shared_ptr<MainSceneContext>) {
    co_await NextFrame();
    if (!_ftueService->IsCurrentBehaviourRunning()) ResumeTutorial(); // the jump has offered it already
    CloseLoadingOverlays(*_uiService);
}

} // namespace Korvane::Client
