#pragma once
#include "client/combat/environment/EnvironmentSettings.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"

namespace Korvane::Model {
struct Dungeon;
}

namespace Korvane::Client {
class ISceneService;

/// The distinct environment ids of a dungeon's waves, in wave order.
std::vector<std::string> GetDungeonEnvironments(const Model::Dungeon& dungeon);

/// Loads the environments of the current battle. Each is an additive scene from the bundle with its name in lower case.
class EnvironmentLoader : public Service {
public:
    explicit EnvironmentLoader(ISceneService& sceneService) : _sceneService(sceneService) {}

    /// Replaces the loaded environments with these, all inactive. If one fails to load, all are unloaded.
    Task<> LoadAsync(std::vector<std::string> environmentIds);
    /// Throws when it is not loaded.
    EnvironmentSettings& Get(const std::string& environmentId) const;

private:
    using Environments = OrderedMap<std::string, Ref<SceneObject>>;
    void Unload(const Environments& environments) const;

    ISceneService& _sceneService;
    Environments _environments;
};

} // namespace Korvane::Client
