#include "client/services/payment/PaymentService.h"
#include "client/services/resources/IResourceFacade.h"
#include "gateway/ApiGatewayClient.h"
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
    if (purchase.Status == PurchaseStatus::Succeeded && !co_await Consume(purchase.PurchaseId, "purchase"))
        purchase.Status = PurchaseStatus::Failed;
    if (purchase.Status == PurchaseStatus::Failed)
        _failedProducts.insert(id);
    else
        _failedProducts.erase(id);
    co_return purchase.Status;
}

Task<Billing::IPurchaseInfo> PaymentService::Pay(Guid id) {
    if (_failedProducts.contains(id)) {
        if (!co_await _billing.RefreshPurchases()) co_return {.Status = PurchaseStatus::Failed};
        for (const auto& paid : _billing.GetConsumables())
            if (paid.VirtualProductId == id.ToString())
                co_return {.PurchaseId = paid.PurchaseId, .Status = PurchaseStatus::Succeeded};
    }
    co_return co_await _billing.PurchaseAsync(id);
}

Task<bool> PaymentService::ConsumeUnconsumedPurchasesAsync() {
    bool any = false;
    if (!co_await _billing.RefreshPurchases()) co_return any;
    for (const auto& consumable : _billing.GetConsumables())
        if (co_await Consume(consumable.PurchaseId, "unconsumed purchase")) any = true;
    co_return any;
}

Task<bool> PaymentService::Consume(std::string purchaseId, std::string kind) {
    try {
        _resources.UpdateWithResults(co_await _gateway.Payments().ConsumeAsync(purchaseId), AnalyticsEventSource::Shop);
        co_return true;
    } catch (...) {
        LogFailure("[PaymentService] failed to consume " + kind + " " + purchaseId, std::current_exception());
        co_return false;
    }
}

} // namespace Korvane::Client
