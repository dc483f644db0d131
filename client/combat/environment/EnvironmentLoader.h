#pragma once
#include "client/combat/environment/EnvironmentSettings.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"

namespace Korvane::Model {
struct Dungeon;
}

namespace Korvane::Client {
class ISceneService;

/// What its waves look like: each environment once, in the order in which they are fought.
std::vector<std::string> GetDungeonEnvironments(const Model::Dungeon& dungeon);

/// Keeps the environments of the current battle. Each is a scene beside the battle's own, from the bundle that has its
/// name in lower case.
class EnvironmentLoader : public Service {
public:
    explicit EnvironmentLoader(ISceneService& sceneService) : _sceneService(sceneService) {}

    /// Puts them in the place of the last ones, all switched off. When one of them fails, none stays.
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
