/*
 * Chooses one of two battle scenes by the way the tutorial led here, creates it and passes the
 * life cycle on to it.
 */
#include "client/tutorial/scenes/FtueCombatHybridSceneSelection.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

Routine FtueCombatHybridSceneSelection::Initialize(std::shared_ptr<SceneContext> context) {
    // The jump is already behind the tutorial when this scene starts, hence the previous
    // behaviour; null leads to the scripted battle.
    const auto* jump = _ftueService->GetPreviousStepBehaviour();
    const bool isReal = jump && jump->Type == FtueStepBehaviourType::ForceGoToCombat;
    const auto& scene = isReal ? _ftueRealCombatHybridScene : _fullFtueCombatHybridScene;
    _combatScene = _diContainerAdapter->InstantiateTemplateForComponent<SceneBase>(scene->object(), object());
    co_await _combatScene->Initialize(std::move(context));
}

void FtueCombatHybridSceneSelection::Terminate() {
    // Null if the end comes before Initialize has created a scene.
    if (_combatScene) _combatScene->Terminate();
}

} // namespace Korvane::Client
