#pragma once
#include "client/services/resources/IResourceFacade.h"
#include "model/resources/Loot.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class MapNodeService;

/// Looks up loot tables.
class LootTableService {
public:
    LootTableService(const Gateway::ApiGatewayClient& gateway, IResourceFacade& resources)
        : _gateway(gateway), _resources(resources) {}

    /// Null for an empty or unknown id.
    std::shared_ptr<const LootTable> Get(const std::string& lootTableId) const;
    std::vector<std::shared_ptr<const Resource>> GetPossibleLoot(const std::string& lootTableId) const;

private:
    const Gateway::ApiGatewayClient& _gateway;
    IResourceFacade& _resources;
};

/// The leaf items of a nested loot table, in table order.
std::vector<LootTableItem> GetAllItemsNested(const LootTable& lootTable);
/// Whether the item can still be won in a dungeon.
bool IsClaimable(const LootTableItem& item, const MapNodeService* nodes, const std::string& dungeonId);

} // namespace Korvane::Client
