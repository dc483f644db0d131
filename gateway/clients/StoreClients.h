#pragma once
#include "gateway/clients/GatewayClient.h"
#include <mutex>

namespace Korvane::Model {
struct Catalog;
struct CatalogConfig;
struct ClaimedItem;
struct ExchangeResult;
struct LootResults;
struct PlayerMerchant;
struct PlayerMerchantResult;
struct PlayerResource;
} // namespace Korvane::Model

namespace Korvane::Gateway {

class PlayerMerchantClient : GatewayClient {
public:
    PlayerMerchantClient(IHttpClient& httpClient, const IReadOnlyMerchantRepository& merchants)
        : GatewayClient(httpClient), _merchants(merchants) {}

    /// The merchant's stock for the player.
    PlayerMerchant Get(const std::string& merchantId) const;
    /// Buys a new stock.
    PlayerMerchantResult Refresh(const std::string& merchantId) const;
    PlayerMerchantResult Purchase(const std::string& merchantId, const Guid& itemId) const;
    /// The stock of the one merchant who takes that currency. Throws an InvalidOperationException when there is none,
    /// or more than one.
    PlayerMerchant GetByResourceId(const std::string& resourceId) const;

    ASYNC_FORMS(Get, Refresh, Purchase, GetByResourceId)

private:
    const IReadOnlyMerchantRepository& _merchants;
};

/// Exchanges one resource for another.
class PurchaseClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    ExchangeResult Purchase(const std::string& sourceResourceId, const std::string& targetResourceId) const;
    /// How often the player has made that exchange.
    ExchangeResult GetCurrentCount(const std::string& sourceResourceId, const std::string& targetResourceId) const;

    ASYNC_FORMS(Purchase, GetCurrentCount)
};

class GachaClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    LootResults Purchase(const std::string& gachaId) const;

    ASYNC_FORMS(Purchase)
};

/// The one-time loot items that the player has claimed.
class LootTableClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    std::vector<ClaimedItem> GetClaimedItems(const std::string& lootTableId) const;
    std::vector<ClaimedItem> GetAllClaimedItems() const;

    ASYNC_FORMS(GetClaimedItems, GetAllClaimedItems)
};

/// Real-money purchases.
class PaymentsClient : GatewayClient {
public:
    using GatewayClient::GatewayClient;

    Catalog GetCatalog() const;
    /// Credits a paid purchase and returns the new balances.
    std::vector<std::shared_ptr<PlayerResource>> Consume(const std::string& purchaseId) const;
    /// Requested once and then cached.
    std::shared_ptr<const CatalogConfig> GetCatalogConfig() const;

    ASYNC_FORMS(GetCatalog, Consume, GetCatalogConfig)

private:
    mutable std::mutex _mutex;
    mutable std::shared_ptr<const CatalogConfig> _catalogConfig;
};

/// Updates balances locally with the gateway's rules, without a request.
class BalanceUpdaterClient {
public:
    explicit BalanceUpdaterClient(const IReadOnlyResourceRepository& resources) : _resources(resources) {}

    /// Updates the record in place and returns it.
    std::shared_ptr<PlayerResource> Update(std::shared_ptr<PlayerResource> playerResource, const PlayerProfile& player,
                                           DateTime now) const;
    /// How much the player can hold by recharging; 0 when there is no cap.
    std::int64_t GetCap(const Resource& resource, const PlayerProfile& player) const;

private:
    const IReadOnlyResourceRepository& _resources;
};

} // namespace Korvane::Gateway
