/*
 * Tells which resource pays for a dungeon's battles and what a number of them costs. Both start
 * from the dungeon's entry in its service: the resource is found by the id in the blueprint's
 * cost, the amount is left to the dungeon.
 */
#include "client/map/auto_battle/DungeonCostProvider.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

ResourceModel DungeonCostProvider::GetResource(const std::string& dungeonNodeId) const {
    const auto dungeon = _dungeonService.Get(VerifyNotEmpty(dungeonNodeId, "dungeonNodeId"));
    return _resourceFacade.Get(dungeon->Blueprint->Cost.ResourceId);
}

int DungeonCostProvider::CalculateAmount(const std::string& dungeonId, int numBattles) const {
    return _dungeonService.Get(VerifyNotEmpty(dungeonId, "dungeonId"))->CalculateCost(numBattles);
}

} // namespace Korvane::Client
