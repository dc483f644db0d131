#pragma once
#include "model/map/Island.h"
#include "model/resources/Resource.h"

namespace Korvane::Model {

struct CatalogProduct {
    Guid ProductId;
    int TimesPurchased = 0;
    int PurchaseCap = 0; // none when 0
};
BOOST_DESCRIBE_STRUCT(CatalogProduct, (), (ProductId, TimesPurchased, PurchaseCap))

/// The store's real-money products.
struct Catalog {
    std::vector<CatalogProduct> Products;
};
BOOST_DESCRIBE_STRUCT(Catalog, (), (Products))

struct CatalogConfig {
    OrderedMap<std::string, Guid> ProductIds;
};
BOOST_DESCRIBE_STRUCT(CatalogConfig, (), (ProductIds))

/// Prices that change with the number of purchases made.
struct CostTable {
    std::string ResourceId; // the currency
    bool AllowInfinitePurchases = true;
    std::vector<int> Amounts;
};
BOOST_DESCRIBE_STRUCT(CostTable, (), (ResourceId, AllowInfinitePurchases, Amounts))

struct PurchasableResource {
    ResourceQuantity ResourceForSale;
    Model::CostTable CostTable;
};
BOOST_DESCRIBE_STRUCT(PurchasableResource, (), (ResourceForSale, CostTable))

struct PurchaseConfig {
    static constexpr const char* ConfigKey = "PurchaseConfig";
    std::vector<PurchasableResource> PurchaseTables;
};
BOOST_DESCRIBE_STRUCT(PurchaseConfig, (), (PurchaseTables))

/// The price of playing a map node more often than its daily limit allows.
struct ResetDailyLimitConfig {
    static constexpr const char* ConfigKey = "ResetDailyLimit";
    CostTable Costs;
};
BOOST_DESCRIBE_STRUCT(ResetDailyLimitConfig, (), (Costs))

struct ExchangeResult {
    std::int64_t PurchaseCount = 0;
    std::vector<std::shared_ptr<PlayerResource>> AffectedResources;
};
BOOST_DESCRIBE_STRUCT(ExchangeResult, (), (PurchaseCount, AffectedResources))

struct RollCost {
    std::string ResourceId;
    std::int64_t Amount = 0;
};
BOOST_DESCRIBE_STRUCT(RollCost, (), (ResourceId, Amount))

/// A paid roll on a loot table.
struct Gacha : RepositoryItemBase<std::string> {
    std::string Name, LootTableId;
    std::optional<std::string> IconAssetPath;
    std::optional<UnlockRequirement> Requirement;
    RollCost Cost;
};
BOOST_DESCRIBE_STRUCT(Gacha, (RepositoryItemBase<std::string>), (Name, LootTableId, IconAssetPath, Requirement, Cost))

} // namespace Korvane::Model
