/*
 * Components that load a further scene, at once or on request, and that switch off an object when
 * its scene is not the only one.
 */
#include "client/foundation/scenes/LoadAnotherScene.h"
#include "engine/frame/World.h"
#include "engine/stage/Camera.h"

namespace Korvane::Client {

void LoadAnotherScene::Created() {
    if (_loadOnAwake) LoadScene();
}

Task<> LoadAnotherScene::LoadScene() {
    // Single mode ends here, since the service replaces the current scene itself; the steps below
    // serve additive loading.
    if (_mode == LoadSceneMode::Single) co_return _sceneService->LoadScene(_sceneName);
    const auto loaded = co_await _sceneService->LoadSceneAdditiveAsync(_sceneName);
    World::Get().SetActiveScene(*loaded);
    if (_removeCamerasInScene)
        for (const auto& camera : loaded->GetAllInChildren<Camera>()) camera->SetEnabled(false);
}

void DisableCameraOnSceneLoad::Started() {
    if (World::Get().Scenes().size() > 1) object().SetActive(false);
}

} // namespace Korvane::Client
