#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include "client/foundation/scenes/SceneNames.h"
#include "common/json/Describe.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {

enum class LoadSceneMode { Single, Additive };
DESCRIBE_ENUM(LoadSceneMode, Single, Additive)

/// Takes the game from scene to scene. All components of a scene get their services before their hooks run.
class ISceneService : public Service {
public:
    virtual ~ISceneService() = default;

    /// Ends the current scene and puts the other one in its place, over the next frames. Touches that have begun are
    /// forgotten. Throws when there is no such scene; then nothing has changed.
    virtual void LoadScene(const std::string& scene, std::shared_ptr<SceneContext> context = {}) = 0;
    /// The same, and touches go on.
    virtual void LoadSceneAsync(const std::string& scene, std::shared_ptr<SceneContext> context = {}) = 0;

    /// Loads a scene beside the others. Nobody initialises it. The result is that very scene.
    virtual Task<Ref<SceneObject>> LoadSceneAdditiveAsync(std::string scene) = 0;
    void LoadSceneAdditive(const std::string& scene) { LoadSceneAdditiveAsync(scene); }
    /// Throws a NullReferenceException when there is no such bundle.
    virtual Task<Ref<SceneObject>> LoadSceneFromBundleAsync(std::string sceneName, std::string assetBundleName,
                                                            LoadSceneMode loadSceneMode, bool setAsActive) = 0;
    virtual Task<> UnloadSceneAsync(Ref<SceneObject> scene) = 0;

    /// In the order in which they were loaded.
    virtual std::vector<Ref<SceneObject>> GetAllLoadedScenes() const = 0;
    virtual bool IsSceneLoaded(const std::string& sceneName) const = 0;
};

} // namespace Korvane::Client
