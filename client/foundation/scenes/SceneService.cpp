#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/input/IInputHandler.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

World::ScenePreparation SceneService::Services() const {
    return [diContainer = _diContainer](SceneObject& scene) { diContainer->Inject(scene); };
}

// ---- from scene to scene

void SceneService::LoadScene(const std::string& scene, std::shared_ptr<SceneContext> context) {
    LoadSceneAsync(scene, std::move(context));
    _inputHandler->CurrentTouches.clear();
}

void SceneService::LoadSceneAsync(const std::string& scene, std::shared_ptr<SceneContext> context) {
    Content::Get().SceneTemplate(scene); // if it is broken, the current one goes on
    Start(Change(scene, std::move(context)));
}

Routine SceneService::Change(std::string scene, std::shared_ptr<SceneContext> context) {
    if (const auto ending = std::exchange(_currentScene, nullptr)) {
        Guard(ending->object().name, [&] { ending->Terminate(); });
        ending->object().SetActive(false);
    }
    const auto loaded = co_await World::Get().LoadScene(scene, Services());
    _currentScene = loaded->GetBelow<SceneBase>();
    if (_currentScene) co_await _currentScene->Initialize(std::move(context));
}

// ---- beside the others

Task<Ref<SceneObject>> SceneService::LoadSceneAdditiveAsync(std::string scene) {
    return World::Get().AddScene(scene, Services());
}

Task<Ref<SceneObject>> SceneService::LoadSceneFromBundleAsync(std::string sceneName, std::string assetBundleName,
                                                              LoadSceneMode loadSceneMode, bool setAsActive) {
    if (!_assetBundles->LoadBundle(assetBundleName, true))
        throw NullReferenceException(assetBundleName + " bundle does not exist - Looking for asset: " + sceneName);
    auto& world = World::Get();
    const auto loaded = co_await (loadSceneMode == LoadSceneMode::Single ? world.LoadScene(sceneName, Services())
                                                                         : world.AddScene(sceneName, Services()));
    if (setAsActive) world.SetActiveScene(*loaded);
    co_return loaded;
}

Task<> SceneService::UnloadSceneAsync(Ref<SceneObject> scene) { return World::Get().UnloadScene(*scene); }
std::vector<Ref<SceneObject>> SceneService::GetAllLoadedScenes() const { return World::Get().Scenes(); }
bool SceneService::IsSceneLoaded(const std::string& sceneName) const { return bool(World::Get().FindScene(sceneName)); }

} // namespace Korvane::Client
