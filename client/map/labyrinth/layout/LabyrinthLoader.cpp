/*
 * Turns asset ids into bundle names and loads scenes and layouts from those bundles. Scene
 * requests go straight to the scene service, while layouts that were found are kept for later
 * calls.
 */
#include "client/map/labyrinth/layout/LabyrinthLoader.h"
#include "client/foundation/bundles/IAssetBundleService.h"
#include "client/foundation/scenes/ISceneService.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

static std::string LabyrinthBundleName(const std::string& assetId) { return "id_" + boost::to_lower_copy(assetId); }

Task<Ref<SceneObject>> LabyrinthLoader::LoadLabyrinthSceneAsync(std::string assetId, bool setAsActive) {
    return _scenes.LoadSceneFromBundleAsync(assetId, LabyrinthBundleName(assetId), LoadSceneMode::Additive,
                                            setAsActive);
}

Task<Ref<LabyrinthNodesConfigurationBase>> LabyrinthLoader::LoadLayout(std::string assetId, std::string bundleId) {
    // The asset id alone is the key, so it must be unique across bundles. An empty entry counts as
    // a miss, so a layout that was not found is looked for again.
    if (const auto cached = _nodesConfigurationCache[assetId]) co_return cached;
    const auto bundle = co_await _bundles.LoadBundleAsync(LabyrinthBundleName(bundleId) + "_nodes", true);
    if (!bundle) throw NullReferenceException("Labyrinth bundle does not exist");
    const auto layout = bundle->Load<SceneObject>(assetId);
    co_return _nodesConfigurationCache[assetId] = layout ? layout->Get<LabyrinthNodesConfigurationBase>() : nullptr;
}

} // namespace Korvane::Client
