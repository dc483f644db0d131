/*
 * Lists the environments that a dungeon's waves need and loads them as scenes that start switched
 * off. Loading drops the old set, gathers the new one in a local map and swaps it in once every
 * scene has arrived. ActivateEnvironment can show a scene only after that, as it looks it up in
 * the swapped map.
 */
#include "client/presentation/environment/EnvironmentLoader.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/presentation/shading/SceneLighting.h"
#include "common/checks/Checks.h"
#include "common/errors/Finally.h"
#include "common/lists/Lists.h"
#include "engine/frame/World.h"
#include "model/map/Dungeon.h"
#include <boost/algorithm/string/case_conv.hpp>

namespace Korvane::Client {

std::vector<std::string> GetDungeonEnvironments(const Model::Dungeon& dungeon) {
    auto waves = VerifyNotNull(dungeon.Waves, "Waves");
    // This sorts a copy, not the dungeon's own list, and waves of equal index keep their order.
    std::ranges::stable_sort(waves, {}, &Model::Wave::Index);
    std::vector<std::string> environmentIds;
    // Waves with the assets A, B, A give A, B.
    for (const auto& wave : waves)
        if (IndexOf(environmentIds, wave.AssetId) < 0) environmentIds.push_back(wave.AssetId);
    return environmentIds;
}

Task<> EnvironmentLoader::LoadAsync(std::vector<std::string> environmentIds) {
    // The member is emptied before the first wait, so a failed load leaves no entries for scenes
    // that are being unloaded.
    Unload(std::exchange(_environments, {}));
    Environments loaded;
    // After the swap at the end, loaded holds what _environments held. That is empty, unless
    // another load finished meanwhile, whose scenes are then unloaded.
    const Finally unload([&] { Unload(loaded); }); // cleans up after a failure
    for (const auto& id : environmentIds) {
        const auto scene = co_await _sceneService.LoadSceneFromBundleAsync(
            VerifyNotEmpty(id, "currentEnvironment"), boost::to_lower_copy(id), LoadSceneMode::Additive, false);
        if (scene->destroyed()) throw Cancelled(); // the battle has been left meanwhile
        // Stored at once, so that a failure on a later id unloads this scene too.
        loaded[id] = scene;
        scene->SetActive(false);
        for (auto& object : scene->children())
            if (object.tag == "MainCamera") object.SetActive(false); // the battle scene has its own camera
    }
    std::swap(_environments, loaded);
}

Task<Ref<EnvironmentSettings>> EnvironmentLoader::LoadAsync(std::string environmentId) {
    co_await LoadAsync(std::vector{VerifyNotEmpty(environmentId, "environmentId")});
    ActivateEnvironment(environmentId, true);
    co_return Get(environmentId);
}

void EnvironmentLoader::ActivateEnvironment(const std::string& environmentId, bool activate) {
    auto& scene = Get(environmentId).object();
    scene.SetActive(activate);
    // Switching off ends here and chooses no other active scene.
    if (!activate) return;
    World::Get().SetActiveScene(scene);
    _currentSceneLighting = scene.GetInChildren<SceneLighting>(true);
}

void EnvironmentLoader::Unload(const Environments& environments) const {
    // Entries without a scene are skipped, and the unloading is not awaited.
    for (const auto& [id, scene] : environments)
        if (scene) _sceneService.UnloadSceneAsync(scene);
}

EnvironmentSettings& EnvironmentLoader::Get(const std::string& environmentId) const {
    const auto* scene = _environments.Get(environmentId);
    if (!scene || !*scene) throw KeyNotFoundException("Environment scene not found! Environment: " + environmentId);
    return *(*scene)->Get<EnvironmentSettings>();
}

} // namespace Korvane::Client
