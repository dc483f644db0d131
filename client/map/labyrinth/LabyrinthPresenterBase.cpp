#include "client/map/labyrinth/LabyrinthPresenterBase.h"
#include "client/foundation/log/ILog.h"
#include "client/map/labyrinth/LabyrinthViewBase.h"
#include "client/map/labyrinth/layout/LabyrinthLoader.h"

namespace Korvane::Client {

bool LabyrinthPresenterBase::HasView() const { return View && !View->object().destroyed(); }

Task<> LabyrinthPresenterBase::LoadIsland(std::string islandId, std::string assetId, bool setAsActiveScene) {
    if (!HasView()) co_return; // it would arrive in the scene that has followed the map
    const auto scene = co_await _labyrinthLoader.LoadLabyrinthSceneAsync(assetId, setAsActiveScene);
    if (HasView()) _labyrinthService.AddLoadedIslandContent(islandId, *scene);
}

Task<> LabyrinthPresenterBase::LoadLabyrinthNodesAsync(std::string configurationNodeId, std::string assetId) {
    const auto layout =
        co_await _labyrinthLoader.LoadLabyrinthNodes<LabyrinthNodesConfigurationBase>(configurationNodeId, assetId);
    if (!layout) Log::Instance().Warning("No node configuration found in " + configurationNodeId);
    if (HasView()) View->SetNodeConfiguration(layout);
}

} // namespace Korvane::Client
