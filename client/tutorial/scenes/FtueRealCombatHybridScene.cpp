/*
 * Runs an ordinary Hybrid battle whose way out is set by the tutorial: the behaviour kept at the
 * start decides in `GoToMain` which scene is loaded.
 */
#include "client/tutorial/scenes/FtueRealCombatHybridScene.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/ObjectTagService.h"

namespace Korvane::Client {

static constexpr const char* CloseBattleButtonTag = "CloseBattleButton";

Routine FtueRealCombatHybridScene::Initialize(std::shared_ptr<CombatSceneContext> context) {
    _behaviour = services().FtueService.GetPreviousStepBehaviour();
    // This method is no coroutine itself, so `_behaviour` is set as soon as it is called, before
    // the base class's routine is handed back.
    return CombatHybridScene::Initialize(std::move(context));
}

void FtueRealCombatHybridScene::OnBattleStarted() { GetObjectByTag(CloseBattleButtonTag).SetActive(false); }

static const char* ExitSceneOf(Locations location) {
    if (location == Locations::Main) return SceneNames::Main;
    if (location == Locations::Combat) return SceneNames::GetCorrectCombatScene();
    if (location == Locations::FtueLabyrinth) return SceneNames::FtueLabyrinth;
    throw ArgumentOutOfRangeException("Location");
}

/// The next scene offers the tutorial's current behaviour when it has loaded.
void FtueRealCombatHybridScene::GoToMain() {
    services().UiService.CloseAllExceptCurrent();
    services().SceneService.LoadScene(ExitSceneOf(_behaviour->Location));
    // With the main or combat exit the tutorial's position is left alone here. Only the labyrinth
    // exit also moves it on by one behaviour and executes that.
    if (_behaviour->Location != Locations::FtueLabyrinth) return;
    services().FtueService.GoToNextStepBehaviour();
    services().FtueService.TryExecuteBehaviour();
}

} // namespace Korvane::Client
