/*
 * Sells things for game currency, opens gachas and credits purchases made with money. Prices are
 * paid before goods are granted, and results carry the affected balances back to the client.
 * Merchant stock is drawn from a loot table and kept in the player until it expires or is
 * refreshed, exchanges count their purchases per day, and gachas hand over to GrantLoot.
 * ConsumePurchase works on the wallet instead, where the purchase's state decides whether anything
 * is still to be credited.
 */
#include "sandbox/rules/economy/Shop.h"
#include "common/tasks/Clock.h"
#include "model/platform/Catalog2.h"
#include "sandbox/rules/Find.h"
#include "sandbox/rules/dungeons/Map.h"
#include "sandbox/rules/economy/Balances.h"
#include "sandbox/rules/economy/Loot.h"
#include "sandbox/rules/economy/Rewards.h"
#include "sandbox/rules/player/Counters.h"

namespace Korvane::Sandbox {

// ---- merchants ----------------------------------------------------------------------------------------------------

static constexpr std::size_t StockSize = 6;

static PlayerMerchant Restock(Player& player, const Merchant& merchant) {
    // Player levels 1 to 5 use tier 1, 6 to 11 tier 2, and 12 upwards tier 3. The merchant needs a
    // loot table for that exact tier, as there is no fallback to a lower one.
    const int level = player.Profile.Level < 6 ? 1 : player.Profile.Level < 12 ? 2 : 3;
    const auto tier = std::ranges::find(merchant.LootTables, level, &MerchantLootTable::Tier);
    if (tier == merchant.LootTables.end()) throw InvalidOperationException(merchant.Id + " has nothing to sell.");
    const auto table = GetNonNull(player.Data->LootTables, tier->LootTableId);

    // Pointers into the table, which stays alive through the pointer held above.
    std::vector<const LootTableItem*> left;
    for (const auto& item : table->Items) left.push_back(&item);
    PlayerMerchant stock{merchant.Id, DateTimeProvider::UtcNow() + std::chrono::seconds(merchant.RestockInSeconds)};
    stock.Level = level;
    const auto random = GetRandom(player);
    while (stock.Items.size() < StockSize && !left.empty()) {
        const auto* drawn = DrawItem(left, *random);
        // Drawing without replacement: a table item fills at most one slot, and the next draw uses
        // the weights of those left. A table of four items gives a stock of four.
        std::erase(left, drawn);
        auto& item = *stock.Items.emplace_back(std::make_shared<PlayerMerchantItem>());
        item.Id = Guid::New();
        item.ResourceQuantity = DrawAmount(*drawn, *random);
    }
    // Replaces the whole stock, so unsold items go and the old item ids are no longer found.
    return player.Merchants[merchant.Id] = stock;
}

PlayerMerchant GetMerchantStock(Player& player, const std::string& merchantId) {
    const auto merchant = Find(player.Data->Merchants, merchantId, "Merchant");
    const auto* stock = player.Merchants.Get(merchantId);
    const auto left = stock ? stock->RestockAfter - DateTimeProvider::UtcNow() : TimeSpan(0);
    // With a restock time of 3600 seconds, 1200 left is current, while 0 or 5000 left leads to a
    // restock. Without a stock, 0 is left, so the first visit takes the same path.
    const bool isCurrent = left > TimeSpan(0) && left <= std::chrono::seconds(merchant->RestockInSeconds);
    return isCurrent ? *stock : Restock(player, *merchant); // more would be left after the clock was ahead
}

PlayerMerchantResult RefreshMerchant(Player& player, const std::string& merchantId) {
    const auto merchant = Find(player.Data->Merchants, merchantId, "Merchant");
    // Paid before restocking, so that the old stock stays if the payment throws.
    Pay(player, merchant->RefreshResourceId, merchant->RefreshCost);
    return {Restock(player, *merchant), GetAffectedResources(player)};
}

PlayerMerchantResult BuyFromMerchant(Player& player, const std::string& merchantId, const Guid& itemId) {
    const auto merchant = Find(player.Data->Merchants, merchantId, "Merchant");
    // A merchant not visited before gets an empty entry here, and the search below then ends in
    // NotFound. The stock isn't renewed on this path, so the item ids the client was shown stay
    // valid until the next restock.
    auto& stock = player.Merchants[merchantId];
    const auto item = std::ranges::find(stock.Items, itemId, [](const auto& each) { return each->Id; });
    if (item == stock.Items.end()) throw NotFound("Item", itemId.ToString());
    if ((*item)->Consumed) throw Forbidden("Sold already.");

    // These names refer into the item itself. They are last used by Grant, before the pointer is
    // replaced by the changed copy.
    const auto& [resourceId, quantity] = (*item)->ResourceQuantity;
    const auto resource = GetNonNull(player.Data->Resources, resourceId);
    Pay(player, merchant->CurrencyResourceId,
        std::int64_t(quantity) * resource->GetCostInCurrency(merchant->CurrencyResourceId));
    Grant(player, resourceId, quantity);
    *item = std::make_shared<PlayerMerchantItem>(**item); // copy on write: the previous player snapshot shares the item
    (*item)->Consumed = true;
    AddQuestProgress(player, &DailyQuestsConfig::PurchaseFromMerchant);
    return {stock, GetAffectedResources(player)};
}

// ---- exchanges ----------------------------------------------------------------------------------------------------

static PurchasableResource GetExchange(const Player& player, const std::string& resourceId,
                                       const std::string& paidWith) {
    // Both the resource sold and the one paid with must match, as the same resource may be offered
    // for several currencies. The first match wins.
    for (const auto& exchange : player.Data->Configs.Get<PurchaseConfig>()->PurchaseTables)
        if (exchange.ResourceForSale.ResourceId == resourceId && exchange.CostTable.ResourceId == paidWith)
            return exchange;
    throw NotFound("Exchange", resourceId + " using " + paidWith);
}

static std::string KeyOf(const PurchasableResource& exchange) {
    // Buying and reading the count share this key, so a change here must reach both, and would
    // detach the counts already saved.
    return exchange.ResourceForSale.ResourceId + " using " + exchange.CostTable.ResourceId;
}

ExchangeResult BuyResource(Player& player, const std::string& resourceId, const std::string& paidWith) {
    const auto exchange = GetExchange(player, resourceId, paidWith);
    auto& count = GetMutableDay(player, GetToday(player)).Exchanges[KeyOf(exchange)];
    // Pay gets the number of earlier purchases today, which selects the price: the third purchase
    // is made with 2, and the result then reports 3.
    Pay(player, exchange.CostTable, count++);
    Grant(player, resourceId, exchange.ResourceForSale.Quantity);
    return {count, GetAffectedResources(player)};
}

ExchangeResult GetExchangeCount(const Player& player, const std::string& resourceId, const std::string& paidWith) {
    const auto key = KeyOf(GetExchange(player, resourceId, paidWith));
    // Reads a copy of the day, so asking for the count doesn't create an entry.
    const auto counts = GetDay(player, GetToday(player)).Exchanges;
    return {.PurchaseCount = counts.contains(key) ? counts.at(key) : 0};
}

// ---- loot ---------------------------------------------------------------------------------------------------------

LootResults OpenGacha(Player& player, const std::string& gachaId) {
    const auto gacha = Find(player.Data->Gachas, gachaId, "Gacha");
    // Checked before paying, so a locked gacha costs nothing.
    if (!MeetsRequirement(player, gacha->Requirement)) throw Forbidden("This one is still locked.");
    Pay(player, gacha->Cost.ResourceId, gacha->Cost.Amount);
    AddQuestProgress(player, &DailyQuestsConfig::GachaClaimed);
    // The list of fixed rewards is empty: all that is won comes from one roll of the table.
    return GrantLoot(player, {}, gacha->LootTableId);
}

std::vector<ClaimedItem> GetClaimedItems(const Player& player, const std::string& lootTableId) {
    // Called for its check alone, so that an unknown table is an error and not an empty list.
    Find(player.Data->LootTables, lootTableId, "Loot table");
    auto claimed = player.Loot.Claimed;
    std::erase_if(claimed, [&](const auto& item) { return item.LootTableId != lootTableId; });
    return claimed;
}

// ---- purchases for money ------------------------------------------------------------------------------------------

static constexpr const char* BattlePassCategory = "BattlePass";

Catalog GetCatalog(const Player& player) {
    Catalog catalog;
    for (const auto& product : player.Data->ServerOnly.Products) {
        // The count comes from the wallet and not from the player's counters, so it doesn't start
        // again with a new day.
        const auto times = TimesConsumablePurchased(player.Platform.Wallet, {.Id = product.Id});
        catalog.Products.push_back({product.Id, times, product.PurchaseCap});
    }
    return catalog;
}

CatalogConfig GetCatalogConfig(const Player& player) {
    CatalogConfig config;
    // One id is kept per category, so if several products are battle passes, the last one listed
    // counts.
    for (const auto& product : player.Data->ServerOnly.Products)
        if (product.Category == BattlePassCategory) config.ProductIds[BattlePassCategory] = product.Id;
    return config;
}

std::vector<std::shared_ptr<PlayerResource>> ConsumePurchase(Player& player, const Guid& purchaseId) {
    // A reference, because the new state has to be stored in the wallet.
    auto& purchase = Find(player.Platform.Wallet.Consumables, purchaseId, "Purchase");
    // A repeated call answers with the present balances of the same resources and grants nothing.
    if (purchase.State == Payment::ProductState::CONSUMED) { // the first answer may be lost
        std::vector<std::shared_ptr<PlayerResource>> balances;
        for (const auto& item : purchase.Items) balances.push_back(GetBalance(player, item.Name));
        return balances;
    }
    purchase.State = Payment::ProductState::CONSUMED;
    for (const auto& item : purchase.Items) Grant(player, item.Name, item.Amount);
    // The pass is valid for the month in which the purchase is consumed, by the player's local
    // date. HasBattlePass compares with this value.
    if (purchase.ProductId == GetCatalogConfig(player).ProductIds[BattlePassCategory])
        player.Profile.BattlePassSeason = GetToday(player).FirstOfMonth();
    return GetAffectedResources(player);
}

} // namespace Korvane::Sandbox
