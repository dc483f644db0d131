/*
 * Joins the dungeon and resource services, so that callers can compare what the player has with
 * what battles cost.
 */
#pragma once
#include "client/services/resources/ResourceModel.h"

namespace Korvane::Client {
class DungeonService;
class IResourceFacade;

/// What the battles of a dungeon cost.
class DungeonCostProvider {
public:
    DungeonCostProvider(DungeonService& dungeonService, IResourceFacade& resourceFacade)
        : _dungeonService(dungeonService), _resourceFacade(resourceFacade) {}

    // Its Amount is what the player owns, to be held against CalculateAmount.
    ResourceModel GetResource(const std::string& dungeonNodeId) const;
    int CalculateAmount(const std::string& dungeonId, int numBattles) const;

private:
    const DungeonService& _dungeonService;
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
