#pragma once
#include "client/foundation/scenes/SceneBase.h"
#include "client/foundation/scenes/SceneNames.h"
#include "common/json/Describe.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {

enum class LoadSceneMode { Single, Additive };
DESCRIBE_ENUM(LoadSceneMode, Single, Additive)

/// Loads and unloads scenes. A scene's components get their services before their hooks run.
class ISceneService : public Service {
public:
    virtual ~ISceneService() = default;

    /// A scene that replaced the current one has failed to load or to initialise. The cause has been logged.
    Common::Event<const std::string&> LoadFailed;

    /// Clears the current touches and replaces the current scene over the next frames. Throws, and the current scene
    /// stays, if the other one does not exist.
    virtual void LoadScene(const std::string& scene, std::shared_ptr<SceneContext> context = {}) = 0;
    /// The same, but keeps the current touches.
    virtual void LoadSceneAsync(const std::string& scene, std::shared_ptr<SceneContext> context = {}) = 0;

    /// Loads a scene additively, without initialising it, and returns it.
    virtual Task<Ref<SceneObject>> LoadSceneAdditiveAsync(std::string scene) = 0;
    void LoadSceneAdditive(const std::string& scene) { LoadSceneAdditiveAsync(scene); }
    /// Throws a NullReferenceException when there is no such bundle. Is cancelled if the current scene is
    /// replaced meanwhile.
    virtual Task<Ref<SceneObject>> LoadSceneFromBundleAsync(std::string sceneName, std::string assetBundleName,
                                                            LoadSceneMode loadSceneMode, bool setAsActive) = 0;
    virtual Task<> UnloadSceneAsync(Ref<SceneObject> scene) = 0;

    /// In the order in which they were loaded.
    virtual std::vector<Ref<SceneObject>> GetAllLoadedScenes() const = 0;
    virtual bool IsSceneLoaded(const std::string& sceneName) const = 0;
};

} // namespace Korvane::Client
