#include "client/map/labyrinth/LabyrinthService.h"
#include "client/foundation/log/ILog.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/services/islands/IslandService.h"
#include <ranges>

namespace Korvane::Client {

static constexpr const char* HomeIslandFileName = "Home_Island";

void LabyrinthService::SetCurrentIslandId(const std::string& islandId) {
    if (islandId == CurrentIslandId.Value()) return;
    _islands.CurrentIslandId = islandId;
    CurrentIslandId.Set(islandId);
}

void LabyrinthService::SetExhibitionIslandId(const std::string& islandId) {
    LocalPersistentDataWrapper().Save(HomeIslandFileName, islandId);
    ExhibitionIslandChanged();
}

std::string LabyrinthService::GetExhibitionIslandId() const {
    const auto islands = _islands.GetCampaignIslands();
    const auto chosen = LocalPersistentDataWrapper().TryLoad<std::string>(HomeIslandFileName);
    if (chosen && std::ranges::find(islands, *chosen, &Island::Id) != islands.end()) return *chosen;
    if (const auto newest = GetNewestIsland()) return newest->Id;
    throw InvalidOperationException("No island is open.");
}

std::shared_ptr<const Island> LabyrinthService::GetNewestIsland() const {
    const auto islands = _islands.GetCampaignIslands();
    for (const auto& island : islands | std::views::reverse)
        if (_islands.IsAvailable(*island)) return island;
    return nullptr;
}

void LabyrinthService::AddLoadedIslandContent(const std::string& islandId, Engine::SceneObject& scene) {
    if (_loaded.contains(islandId)) {
        const auto message = "Trying to add a already loaded island scene. - " + islandId;
        Log::Instance().Error(message);
        throw ArgumentException(message, "islandId");
    }
    auto& root = scene.children()[0];
    for (const auto& camera : root.GetAllInChildren<Engine::Camera>(true)) camera->object().SetActive(false);
    const LabyrinthIslandContent content{scene, root, root.GetInChildren<IslandSettings>()};
    if (!content.IslandSettings) Log::Instance().Error("No Island Configuration found on island scene. - " + islandId);
    _loaded[islandId] = content;
    IslandSceneLoaded(islandId, content);
}

std::deque<std::string> LabyrinthService::FindUnlockedIslands() {
    const auto islands = _islands.GetCampaignIslands();
    const auto& shown = _unlocked.Load();
    if (shown.ItemsUnlocked.empty() && !islands.empty()) AddAndSaveIslandUnlocked(islands.front()->Id);
    std::deque<std::string> toShow;
    for (const auto& island : islands) {
        if (shown.Contains(island->Id) || !_islands.IsAvailable(*island)) continue;
        if (IsOnIsland())
            toShow.push_back(island->Id);
        else
            AddAndSaveIslandUnlocked(island->Id);
    }
    return toShow;
}

} // namespace Korvane::Client
