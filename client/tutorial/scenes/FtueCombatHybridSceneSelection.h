/*
 * Declares a thin scene that holds two templates and stands in for whichever battle it creates
 * from them.
 */
#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include "engine/assets/Asset.h"

namespace Engine {
class IDiContainerAdapter;
}

namespace Korvane::Client {
class FtueService;

/// Starts the real tutorial battle after a `ForceGoToCombat`, and the scripted one otherwise.
class FtueCombatHybridSceneSelection : public SceneBase {
public:
    // Has to run before Initialize, which uses both pointers unchecked. The services are borrowed
    // and must outlive this scene.
    void Construct(const FtueService& ftueService, const IDiContainerAdapter& diContainerAdapter) {
        _ftueService = &ftueService, _diContainerAdapter = &diContainerAdapter;
    }
    Routine Initialize(std::shared_ptr<SceneContext> context) override;
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(FtueCombatHybridSceneSelection, (SceneBase), (), (),
                         (_fullFtueCombatHybridScene, _ftueRealCombatHybridScene))

private:
    const FtueService* _ftueService = nullptr;
    const IDiContainerAdapter* _diContainerAdapter = nullptr;
    Template<SceneBase> _fullFtueCombatHybridScene, _ftueRealCombatHybridScene;
    // The battle that Initialize created; Terminate is passed on to it.
    Ref<SceneBase> _combatScene;
};

} // namespace Korvane::Client
