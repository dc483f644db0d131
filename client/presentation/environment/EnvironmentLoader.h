#pragma once
#include "client/presentation/environment/EnvironmentSettings.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"

namespace Korvane::Model {
struct Dungeon;
}

namespace Korvane::Client {
class ISceneService;
class SceneLighting;

/// The distinct environment ids of a dungeon's waves, in wave order.
std::vector<std::string> GetDungeonEnvironments(const Model::Dungeon& dungeon);

/// Loads the environments of the current battle. Each is an additive scene from the bundle with its name in lower case.
class EnvironmentLoader : public Service {
public:
    explicit EnvironmentLoader(ISceneService& sceneService) : _sceneService(sceneService) {}

    /// Replaces the loaded environments with these, all inactive. If one fails to load, all are unloaded.
    Task<> LoadAsync(std::vector<std::string> environmentIds);
    /// Replaces them with this one, and activates it.
    Task<Ref<EnvironmentSettings>> LoadAsync(std::string environmentId);

    // ---- these throw when the environment is not loaded
    EnvironmentSettings& Get(const std::string& environmentId) const;
    /// An activated environment becomes the active scene.
    void ActivateEnvironment(const std::string& environmentId, bool activate);

    /// That of the environment that was activated last; may be absent.
    const Ref<SceneLighting>& GetCurrentSceneLighting() const { return _currentSceneLighting; }

private:
    using Environments = OrderedMap<std::string, Ref<SceneObject>>;
    void Unload(const Environments& environments) const;

    ISceneService& _sceneService;
    Environments _environments;
    Ref<SceneLighting> _currentSceneLighting;
};

} // namespace Korvane::Client
