#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeService.h"
#include "common/checks/Checks.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"

namespace Korvane::Client {

std::shared_ptr<const LootTable> LootTableService::Get(const std::string& lootTableId) const {
    return _gateway.Blueprints().LootTableRepository->Get(lootTableId);
}

std::vector<std::shared_ptr<const Resource>> LootTableService::GetPossibleLoot(const std::string& lootTableId) const {
    std::vector<std::shared_ptr<const Resource>> resources;
    for (const auto& item : VerifyNotNull(Get(lootTableId), "lootTable")->Items)
        resources.push_back(_resources.Get(item.ResourceId).Blueprint);
    return resources;
}

static void AddLeaves(const std::vector<LootTableItem>& items, std::vector<LootTableItem>& leaves) {
    for (const auto& item : items)
        if (item.Items && !item.Items->empty())
            AddLeaves(*item.Items, leaves);
        else
            leaves.push_back(item);
}

std::vector<LootTableItem> GetAllItemsNested(const LootTable& lootTable) {
    std::vector<LootTableItem> leaves;
    AddLeaves(lootTable.Items, leaves);
    return leaves;
}

bool IsClaimable(const LootTableItem& item, const MapNodeService* nodes, const std::string& dungeonId) {
    if (item.DropValue <= 0 || item.MinAmount <= 0) return false;
    const auto node = nodes && item.ClaimableOnlyOnce ? nodes->Find(dungeonId) : nullptr;
    return !node || !node->Resolved;
}

} // namespace Korvane::Client
