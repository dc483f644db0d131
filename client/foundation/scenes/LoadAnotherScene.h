#pragma once
#include "client/foundation/scenes/ISceneService.h"

namespace Korvane::Client {

/// Brings a second scene along with the one in which it stands. That one becomes the active one.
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

/// A camera for a scene that is shown alone: it gives way where others are there already.
class DisableCameraOnSceneLoad : public Component {
    void Started() override;
    BOOST_DESCRIBE_CLASS(DisableCameraOnSceneLoad, (Component), (), (), ())
};

} // namespace Korvane::Client
