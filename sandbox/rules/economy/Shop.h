/*
 * Declares what a player can buy or open; methods taking a mutable Player may change balances,
 * stock or counters, those taking a const one just read.
 */
#pragma once
#include "model/store/Purchases.h"
#include "sandbox/Player.h"

namespace Korvane::Sandbox {

/// The merchant's stock, restocked first if it has expired.
PlayerMerchant GetMerchantStock(Player& player, const std::string& merchantId);
// Restocks at a price, even if the stock hasn't expired.
PlayerMerchantResult RefreshMerchant(Player& player, const std::string& merchantId);
// An item can be bought once.
PlayerMerchantResult BuyFromMerchant(Player& player, const std::string& merchantId, const Guid& itemId);

ExchangeResult BuyResource(Player& player, const std::string& resourceId, const std::string& paidWith);
// Today's count, or 0 before the first purchase.
ExchangeResult GetExchangeCount(const Player& player, const std::string& resourceId, const std::string& paidWith);

LootResults OpenGacha(Player& player, const std::string& gachaId);
// One-time items already received from that table.
std::vector<ClaimedItem> GetClaimedItems(const Player& player, const std::string& lootTableId);

Catalog GetCatalog(const Player& player);
CatalogConfig GetCatalogConfig(const Player& player);
/// Credits a real-money purchase. Idempotent.
std::vector<std::shared_ptr<PlayerResource>> ConsumePurchase(Player& player, const Guid& purchaseId);

} // namespace Korvane::Sandbox
