#pragma once
#include "model/resources/Resource.h"

namespace Korvane::Model {

struct MerchantLootTable {
    int Tier = 0;
    std::string LootTableId;
};
BOOST_DESCRIBE_STRUCT(MerchantLootTable, (), (Tier, LootTableId))

struct Merchant : RepositoryItemBase<std::string> {
    std::string Name, Description, CurrencyResourceId, AssetsId;
    int RestockInSeconds = 0, RefreshCost = 0;
    std::string RefreshResourceId;
    std::vector<MerchantLootTable> LootTables;
};
BOOST_DESCRIBE_STRUCT(Merchant, (RepositoryItemBase<std::string>),
                      (Name, Description, CurrencyResourceId, AssetsId, RestockInSeconds, RefreshCost,
                       RefreshResourceId, LootTables))

struct PlayerMerchantItem : IdItemBase<Guid> {
    Model::ResourceQuantity ResourceQuantity;
    bool Consumed = false; // sold
};
BOOST_DESCRIBE_STRUCT(PlayerMerchantItem, (IdItemBase<Guid>), (ResourceQuantity, Consumed))

/// A merchant's stock for one player.
struct PlayerMerchant {
    std::string MerchantId;
    DateTime RestockAfter;
    std::vector<std::shared_ptr<PlayerMerchantItem>> Items;
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(PlayerMerchant, (), (MerchantId, RestockAfter, Items, Level))

struct PlayerMerchantResult {
    PlayerMerchant Merchant;
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources;
};
BOOST_DESCRIBE_STRUCT(PlayerMerchantResult, (), (Merchant, AffectedResources))

} // namespace Korvane::Model
