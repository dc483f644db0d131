#pragma once
#include "client/map/labyrinth/layout/LabyrinthNodesConfiguration.h"
#include "common/tasks/Task.h"
#include <map>

namespace Korvane::Client {
class IAssetBundleService;
class ISceneService;

/// Loads the scenes and layouts of the map and its islands from their bundles.
class ILabyrinthLoader : public Service {
public:
    virtual ~ILabyrinthLoader() = default;

    /// Adds the scene `assetId` of the bundle "id_" + `assetId` in lower case.
    virtual Task<Ref<SceneObject>> LoadLabyrinthSceneAsync(std::string assetId, bool setAsActive) = 0;
    /// Loads the layout `assetId` of the bundle "id_" + `bundleId` in lower case + "_nodes", once in a run. Absent if
    /// there is none or it is no T.
    template <class T> Task<Ref<T>> LoadLabyrinthNodes(std::string assetId, std::string bundleId) {
        const auto layout = co_await LoadLayout(std::move(assetId), std::move(bundleId));
        co_return layout ? layout->object().template Get<T>() : Ref<T>();
    }

protected:
    virtual Task<Ref<LabyrinthNodesConfigurationBase>> LoadLayout(std::string assetId, std::string bundleId) = 0;
};

class LabyrinthLoader : public ILabyrinthLoader {
public:
    LabyrinthLoader(IAssetBundleService& bundles, ISceneService& scenes) : _bundles(bundles), _scenes(scenes) {}
    Task<Ref<SceneObject>> LoadLabyrinthSceneAsync(std::string assetId, bool setAsActive) override;

private:
    Task<Ref<LabyrinthNodesConfigurationBase>> LoadLayout(std::string assetId, std::string bundleId) override;

    IAssetBundleService& _bundles;
    ISceneService& _scenes;
    std::map<std::string, Ref<LabyrinthNodesConfigurationBase>> _nodesConfigurationCache;
};

} // namespace Korvane::Client
