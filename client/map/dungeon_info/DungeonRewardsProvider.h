#pragma once
#include "client/foundation/Model.h"
#include "model/map/Dungeon.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
class IResourceFacade;
class LootTableService;

class DungeonRewardsProvider {
public:
    DungeonRewardsProvider(LootTableService& lootTableService, IResourceFacade& resourceFacade)
        : _lootTableService(lootTableService), _resourceFacade(resourceFacade) {}

    /// All that a dungeon may bring: experience, soft currency, then the leaves of its loot table.
    std::vector<LootTableItem> Get(const DungeonRewards& dungeonRewards) const;

private:
    const LootTableService& _lootTableService;
    IResourceFacade& _resourceFacade;
};

} // namespace Korvane::Client
