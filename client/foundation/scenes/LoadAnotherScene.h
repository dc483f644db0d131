#pragma once
#include "client/foundation/scenes/ISceneService.h"

namespace Korvane::Client {

/// Loads a second scene together with its own, and makes that the active scene.
class LoadAnotherScene : public Component {
public:
    void Construct(ISceneService& sceneService) { _sceneService = &sceneService; }
    Task<> LoadScene();
    BOOST_DESCRIBE_CLASS(LoadAnotherScene, (Component), (), (),
                         (_loadOnAwake, _removeCamerasInScene, _mode, _sceneName))

private:
    void Created() override;
    ISceneService* _sceneService = nullptr;
    bool _loadOnAwake = false, _removeCamerasInScene = false;
    LoadSceneMode _mode = LoadSceneMode::Additive;
    std::string _sceneName;
};

/// Deactivates its camera object unless its scene is the only one loaded.
class DisableCameraOnSceneLoad : public Component {
    void Started() override;
    BOOST_DESCRIBE_CLASS(DisableCameraOnSceneLoad, (Component), (), (), ())
};

} // namespace Korvane::Client
