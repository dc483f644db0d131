#include "client/services/payment/PaymentService.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "common/tasks/Waits.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include "gateway/clients/StoreClients.h"

namespace Korvane::Client {

using Model::Catalog;
using Model::CatalogProduct;
using Vantor::PurchaseStatus;

int GetNumRemainingPurchases(const IProduct& product) {
    if (!product.PurchaseCap) throw ArgumentNullException("PurchaseCap");
    if (!product.TimesPurchased) throw ArgumentNullException("TimesPurchased");
    return std::max(0, *product.PurchaseCap - *product.TimesPurchased);
}

ProductCategory GetCategory(const Billing::IProduct& billingProduct) {
    using enum ProductCategory;
    if (const auto* text = billingProduct.Properties.Get("category"))
        for (const auto category : {GemPack, Offer, Chest, BattlePass})
            if (*text == NameOf(category) || *text == std::to_string(std::to_underlying(category))) return category;
    return Unknown;
}

IProduct MakeProduct(const Billing::IProduct& billingProduct, const CatalogProduct& catalogProduct) {
    IProduct product{.Category = GetCategory(billingProduct),
                     .Id = billingProduct.VirtualProductId,
                     .VirtualProductName = billingProduct.VirtualProductName,
                     .Resources = billingProduct.Items,
                     .LocalizedPrice = billingProduct.LocalizedPrice,
                     .PriceAmountMicros = billingProduct.PriceAmountMicros,
                     .TimesPurchased = catalogProduct.TimesPurchased,
                     .ExpiryDate = billingProduct.ExpiryDate};
    const auto& properties = billingProduct.Properties;
    if (const auto* name = properties.Get("name")) product.Name = *name;
    if (const auto* icon = properties.Get("icon")) product.Icon = *icon;
    if (const auto* amount = product.Resources.Get(ResourceIds::HardCurrency);
        amount && product.Category == ProductCategory::GemPack)
        product.Amount = *amount;
    if (catalogProduct.PurchaseCap != 0) product.PurchaseCap = catalogProduct.PurchaseCap;
    return product;
}

Task<IProduct> IPaymentService::GetProductAsync(Guid id) {
    const auto products = co_await GetProductsAsync();
    const auto product = std::ranges::find(products, id, &IProduct::Id);
    if (product == products.end())
        throw InvalidOperationException("The store doesn't sell product " + id.ToString() + ".");
    co_return *product;
}

Task<std::vector<IProduct>> PaymentService::GetProductsAsync() {
    if (_mayHaveUndelivered) co_await ConsumeUnconsumedPurchasesAsync();
    co_await _billing.RefreshCatalog();
    Catalog catalog;
    try {
        catalog = co_await _gateway.Payments().GetCatalogAsync();
    } catch (...) {
        LogFailure("[PaymentService] failed to get catalog products", std::current_exception());
    }
    std::vector<IProduct> products;
    for (const auto& billed : _billing.GetProducts()) {
        const auto known = std::ranges::find(catalog.Products, billed.VirtualProductId, &CatalogProduct::ProductId);
        if (known == catalog.Products.end()) continue;
        auto product = MakeProduct(billed, *known);
        if (product.Category != ProductCategory::Unknown) products.push_back(std::move(product));
    }
    co_return products;
}

Task<PurchaseStatus> PaymentService::PurchaseProductAsync(Guid id) {
    auto purchase = co_await Pay(id);
    if (purchase.Status == PurchaseStatus::Succeeded &&
        !co_await Consume({purchase.PurchaseId, purchase.VirtualProductId}, "purchase"))
        purchase.Status = PurchaseStatus::Failed;
    if (purchase.Status == PurchaseStatus::Failed) _mayHaveUndelivered = true;
    co_return purchase.Status;
}

Task<Billing::IPurchaseInfo> PaymentService::Pay(Guid id) {
    if (_mayHaveUndelivered) {
        const auto undelivered = co_await FindUndelivered();
        if (!undelivered) co_return {.Status = PurchaseStatus::Failed};
        for (const auto& paid : *undelivered)
            if (paid.VirtualProductId == id.ToString())
                co_return {.PurchaseId = paid.PurchaseId,
                           .VirtualProductId = paid.VirtualProductId,
                           .Status = PurchaseStatus::Succeeded};
    }
    co_return co_await _billing.PurchaseAsync(id);
}

Task<> PaymentService::ConsumeUnconsumedPurchasesAsync() {
    const auto undelivered = co_await FindUndelivered();
    if (!undelivered) co_return;
    std::size_t delivered = 0;
    for (const auto& paid : *undelivered) delivered += co_await Consume(paid, "unconsumed purchase");
    _mayHaveUndelivered = delivered < undelivered->size();
    if (delivered > 0) // there may be a battle pass among them
        co_await TryAwait(_profile.UpdatePlayerProfileAsync(), "[PaymentService] The profile could not be read");
}

static bool Contains(const std::vector<Billing::IConsumable>& purchases, const std::string& id) {
    return std::ranges::find(purchases, id, &Billing::IConsumable::PurchaseId) != purchases.end();
}

Task<std::optional<std::vector<Billing::IConsumable>>> PaymentService::FindUndelivered() {
    if (!co_await _billing.RefreshPurchases()) co_return std::nullopt;
    auto undelivered = _billing.GetConsumables();
    for (const auto& purchase : _unconfirmed)
        if (!Contains(undelivered, purchase.PurchaseId)) undelivered.push_back(purchase);
    co_return undelivered;
}

Task<bool> PaymentService::Consume(Billing::IConsumable purchase, std::string kind) {
    // A purchase that isn't granted is tried again, so a failure must not end the session.
    const auto id = purchase.PurchaseId;
    const bool isRepeated = Contains(_unconfirmed, id);
    if (!isRepeated) _unconfirmed.push_back(purchase);
    bool isAnswered = false;
    try {
        _balances.UpdateWithResults(
            co_await _httpClient.RunSilently([&client = _gateway.Payments(), id] { return client.Consume(id); }),
            AnalyticsEventSource::Shop);
        isAnswered = true;
    } catch (...) {
        LogFailure("[PaymentService] failed to consume " + kind + " " + id, std::current_exception());
    }
    // What the gateway has granted although its answer was lost has left the wallet, and is granted only once.
    if (!isAnswered && (!co_await _billing.RefreshPurchases() || Contains(_billing.GetConsumables(), id)))
        co_return false;
    if ((isRepeated || !isAnswered) && !co_await TryAwait(_balances.ReloadAsync(AnalyticsEventSource::Shop),
                                                          "[PaymentService] The balances could not be read"))
        co_return false;
    std::erase_if(_unconfirmed, [&id](const auto& each) { return each.PurchaseId == id; });
    co_return true;
}

} // namespace Korvane::Client
