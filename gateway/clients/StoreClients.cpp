/*
 * Sends purchases and store queries to the gateway, mostly as GET requests, including those that
 * spend a balance. Two parts do more than forward a call. The payments client caches the
 * catalogue's configuration under a lock, and the balance updater applies the model's own rules
 * with caps derived from the given profile.
 */
#include "gateway/clients/StoreClients.h"
#include "common/http/JsonClient.h"
#include "gateway/clients/Uri.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/BalanceUpdater.h"
#include "model/resources/Loot.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {

PlayerMerchant PlayerMerchantClient::Get(const std::string& merchantId) const {
    return _http.Get<PlayerMerchant>(Uri("player/merchant/{}", merchantId));
}
PlayerMerchantResult PlayerMerchantClient::Refresh(const std::string& merchantId) const {
    return _http.Get<PlayerMerchantResult>(Uri("player/merchant/{}/refresh", merchantId));
}
PlayerMerchantResult PlayerMerchantClient::Purchase(const std::string& merchantId, const Guid& itemId) const {
    return _http.Get<PlayerMerchantResult>(Uri("player/merchant/{}/purchase/{}", merchantId, itemId));
}
// Finds the merchant by its currency among the configured ones, then fetches the player's state of
// it with a single request.
PlayerMerchant PlayerMerchantClient::GetByResourceId(const std::string& resourceId) const {
    auto merchants = _merchants.GetAll();
    // Filters a local copy, so the source's own list keeps its merchants.
    std::erase_if(merchants, [&](const auto& merchant) { return merchant->CurrencyResourceId != resourceId; });
    // Exactly one match is required. With none, front() below would be undefined, and with two the
    // choice would be arbitrary. No match for "gems" gives: 0 merchants take "gems" instead of
    // one.
    if (merchants.size() != 1)
        throw InvalidOperationException(std::to_string(merchants.size()) + " merchants take \"" + resourceId +
                                        "\" instead of one.");
    return Get(merchants.front()->Id);
}

ExchangeResult PurchaseClient::Purchase(const std::string& sourceResourceId,
                                        const std::string& targetResourceId) const {
    // The path names the target first, the reverse of the parameters: source "gold" and target
    // "energy" give "purchase/energy/using/gold". Both are strings, so a swap would compile.
    return _http.Get<ExchangeResult>(Uri("purchase/{}/using/{}", targetResourceId, sourceResourceId));
}
ExchangeResult PurchaseClient::GetCurrentCount(const std::string& sourceResourceId,
                                               const std::string& targetResourceId) const {
    // Only the "/count" at the end separates this query from the purchase itself.
    return _http.Get<ExchangeResult>(Uri("purchase/{}/using/{}/count", targetResourceId, sourceResourceId));
}

LootResults GachaClient::Purchase(const std::string& gachaId) const {
    return _http.Get<LootResults>(Uri("gachas/{}/purchase", gachaId));
}

std::vector<ClaimedItem> LootTableClient::GetClaimedItems(const std::string& lootTableId) const {
    return _http.Get<std::vector<ClaimedItem>>(Uri("loottables/{}/claimed-items", lootTableId));
}
std::vector<ClaimedItem> LootTableClient::GetAllClaimedItems() const {
    return _http.Get<std::vector<ClaimedItem>>("loottables/claimed-items");
}

Catalog PaymentsClient::GetCatalog() const { return _http.Get<Catalog>("payments/catalog"); }
std::vector<std::shared_ptr<PlayerResource>> PaymentsClient::Consume(const std::string& purchaseId) const {
    return _http.Post<std::vector<std::shared_ptr<PlayerResource>>>(Uri("payments/consume/{}", purchaseId));
}
std::shared_ptr<const CatalogConfig> PaymentsClient::GetCatalogConfig() const {
    // The lock is held during the request, so threads that arrive together wait for the first
    // one's result instead of each sending a request.
    const std::lock_guard lock(_mutex);
    // Only a present configuration is stored. After an empty reply the method returns null, and
    // after an exception the cache also stays empty, so in both cases the next call asks again.
    if (!_catalogConfig)
        if (auto config = _http.Get<std::optional<CatalogConfig>>("payments/catalog/config"))
            _catalogConfig = std::make_shared<const CatalogConfig>(std::move(*config));
    // Callers share one immutable object, which stays valid for as long as they hold the pointer.
    return _catalogConfig;
}

std::shared_ptr<PlayerResource> BalanceUpdaterClient::Update(std::shared_ptr<PlayerResource> playerResource,
                                                             const PlayerProfile& player, DateTime now) const {
    // The caps belong to this profile, so the resolver is built anew for each call and a changed
    // profile takes effect at once.
    const ClientResourceCapResolver caps(player);
    return BalanceUpdater(_resources, caps).Update(std::move(playerResource), now);
}
std::int64_t BalanceUpdaterClient::GetCap(const Resource& resource, const PlayerProfile& player) const {
    // The resolver and the id come from the same profile, so the cap can't be asked for a
    // different player.
    return ClientResourceCapResolver(player).GetCap(resource, player.Id);
}

} // namespace Korvane::Gateway
