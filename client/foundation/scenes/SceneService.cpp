/*
 * Replaces the current scene or adds further ones through the engine's World. A replacement runs
 * as a routine: the old controller is terminated and its object deactivated, then the new scene is
 * loaded and its controller initialised. A counter of scene changes lets a bundle load that is
 * still waiting notice a replacement and give up.
 */
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/input/IInputHandler.h"
#include "common/errors/Log.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

// ---- replacing the scene

void SceneService::LoadScene(const std::string& scene, std::shared_ptr<SceneContext> context) {
    _inputHandler->CurrentTouches.clear();
    LoadSceneAsync(scene, std::move(context));
}

void SceneService::LoadSceneAsync(const std::string& scene, std::shared_ptr<SceneContext> context) {
    Content::Get().SceneTemplate(scene); // throws before the current scene ends
    Start(ReplaceScene(scene, std::move(context)));
}

// Takes its arguments by value, because the routine can outlast the caller's references.
Routine SceneService::ReplaceScene(std::string scene, std::shared_ptr<SceneContext> context) {
    ++_sceneChanges;
    // Cleared before the load, so that a controller is not terminated a second time if the load
    // fails or the new scene has none.
    if (const auto previous = std::exchange(_currentScene, nullptr)) {
        CatchAndLog(previous->object().name, [&] { previous->Terminate(); });
        previous->object().SetActive(false);
    }
    // Covers both the load and the new controller's Initialize, so a failure in either is logged
    // and reported.
    try {
        const auto loaded = co_await World::Get().LoadScene(scene);
        _currentScene = loaded->GetInChildren<SceneBase>();
        if (_currentScene) co_await _currentScene->Initialize(std::move(context));
    } catch (...) {
        LogFailure("the scene " + scene, std::current_exception());
        LoadFailed(scene);
    }
}

// ---- additive scenes

Task<Ref<SceneObject>> SceneService::LoadSceneAdditiveAsync(std::string scene) { return World::Get().AddScene(scene); }

Task<Ref<SceneObject>> SceneService::LoadSceneFromBundleAsync(std::string sceneName, std::string assetBundleName,
                                                              LoadSceneMode loadSceneMode, bool setAsActive) {
    const int sceneChangesBefore = _sceneChanges;
    std::shared_ptr<Bundle> bundle;
    try {
        bundle = co_await _assetBundles->LoadBundleAsync(assetBundleName, true);
    } catch (const NullReferenceException&) {
        throw NullReferenceException(assetBundleName + " bundle does not exist - Looking for asset: " + sceneName);
    }
    // For example, the count was 3 at the start and a replacement during the wait made it 4: the
    // load is cancelled.
    if (_sceneChanges != sceneChangesBefore) throw Cancelled(); // or it would turn up in the next scene
    // Counted only after the check above, or this load would cancel itself. Other pending bundle
    // loads are cancelled by it.
    if (loadSceneMode == LoadSceneMode::Single) ++_sceneChanges;
    auto& world = World::Get();
    const auto path = bundle->ScenePath(sceneName);
    const auto loaded =
        co_await (loadSceneMode == LoadSceneMode::Single ? world.LoadScene(path) : world.AddScene(path));
    if (setAsActive) world.SetActiveScene(*loaded);
    co_return loaded;
}

Task<> SceneService::UnloadSceneAsync(Ref<SceneObject> scene) { return World::Get().UnloadScene(*scene); }
std::vector<Ref<SceneObject>> SceneService::GetAllLoadedScenes() const { return World::Get().Scenes(); }
bool SceneService::IsSceneLoaded(const std::string& sceneName) const { return bool(World::Get().FindScene(sceneName)); }

} // namespace Korvane::Client
