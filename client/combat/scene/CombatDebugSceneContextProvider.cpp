#include "client/combat/scene/CombatDebugSceneContextProvider.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/islands/IslandService.h"
#include "client/services/roster/TeamService.h"
#include "common/container/ServiceLocator.h"
#include "model/map/Island.h"

namespace Korvane::Client {

std::shared_ptr<SceneContext> CombatDebugSceneContextProvider::CreateContext() const {
    auto& globalState = ServiceLocator<GlobalStateService>::Service();
    globalState.CurrentDungeonIdState.Update(_dungeonId);
    globalState.PlayerTeamIdState.Update(ServiceLocator<TeamService>::Service().GetPlayerTeam()->Team()->Id);
    for (const auto& island : ServiceLocator<IIslandService>::Service().GetAll())
        if (std::ranges::count(island->MapNodeIds, _dungeonId) > 0)
            ServiceLocator<LabyrinthService>::Service().SetCurrentIslandId(island->Id);
    return std::make_shared<CombatSceneContext>(_context);
}

} // namespace Korvane::Client
