#pragma once
#include "model/resources/Resource.h"

namespace Korvane::Model {

/// What a battle, a chest, a claim or a purchase has granted.
struct LootResults {
    std::string LootTableId;
    std::vector<ResourceQuantity> Rewards;
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources; // the new balances
};
BOOST_DESCRIBE_STRUCT(LootResults, (), (LootTableId, Rewards, AffectedResources))

struct LootTableItem {
    std::string ResourceId;
    bool ClaimableOnlyOnce = false;
    int DropValue = 0, MinAmount = 0, MaxAmount = 0;
    int PityValue = 0; // guaranteed within this many draws; no guarantee when 0
    std::optional<std::vector<LootTableItem>> Items;
};
BOOST_DESCRIBE_STRUCT(LootTableItem, (),
                      (ResourceId, ClaimableOnlyOnce, DropValue, MinAmount, MaxAmount, PityValue, Items))

struct LootTable : RepositoryItemBase<std::string> {
    std::string Name, Description;
    std::vector<LootTableItem> Items;
};
BOOST_DESCRIBE_STRUCT(LootTable, (RepositoryItemBase<std::string>), (Name, Description, Items))

/// A one-time loot item that a player has claimed.
struct ClaimedItem {
    Guid PlayerId;
    std::string LootTableId, LootTableItemId;
};
BOOST_DESCRIBE_STRUCT(ClaimedItem, (), (PlayerId, LootTableId, LootTableItemId))

} // namespace Korvane::Model
