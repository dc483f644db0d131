#include "client/platform/adapters/BillingAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/vantor/PlatformClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

/// The latest end of the product's schedules.
static std::optional<DateTime> GetExpiryDate(const Vantor::Billing::Product& product) {
    std::optional<DateTime> latest;
    for (const auto& rule : product.ManageRules)
        if (rule.Schedule) latest = std::max(latest, std::optional(rule.Schedule->End));
    return latest;
}

static Billing::IProduct ToProduct(const Vantor::Billing::Product& product) {
    return {.VirtualProductId = Guid::Parse(product.VirtualProductId),
            .VirtualProductName = product.VirtualProductName,
            .Items = product.Items,
            .Properties = product.Properties,
            .LocalizedPrice = product.Price.LocalizedPrice,
            .PriceAmountMicros = product.Price.PriceAmountMicros,
            .ExpiryDate = GetExpiryDate(product)};
}

static Billing::IPurchaseInfo ToPurchaseInfo(const Vantor::Billing::PurchaseInfo& purchase) {
    return {purchase.PurchaseId, purchase.TransactionId, purchase.Product.VirtualProductId,
            purchase.Product.VirtualProductName, purchase.Status};
}

Vantor::Billing& BillingAdapter::Store() const {
    if (auto* billing = _vantor.VantorBilling()) return *billing;
    throw InvalidOperationException("The platform has not started yet.");
}

std::vector<Billing::IProduct> BillingAdapter::GetProducts() const {
    std::vector<Billing::IProduct> products;
    for (const auto& product : Store().GetProducts()) products.push_back(ToProduct(product));
    return products;
}

std::vector<Billing::IConsumable> BillingAdapter::GetConsumables() const {
    std::vector<Billing::IConsumable> consumables;
    for (const auto& consumable : Store().GetConsumables())
        consumables.push_back(
            {consumable.PurchaseDetails.PurchaseId, consumable.PurchaseDetails.Product.VirtualProductId});
    return consumables;
}

Task<bool> BillingAdapter::Refresh(Task<> (Vantor::Billing::*start)(), std::string what) {
    while (IsBusy()) co_await AnyTask(*_operation);
    try {
        const auto refresh = (Store().*start)();
        _operation = refresh;
        co_await refresh;
        co_return true;
    } catch (const Vantor::Error& error) {
        Log::Instance().Error(
            fmt::format("[BillingAdapter] failed to refresh {}: {}, {}", what, error.Reason, error.what()));
        co_return false;
    }
}
Task<bool> BillingAdapter::RefreshCatalog() { return Refresh(&Vantor::Billing::RefreshCatalog, "catalog"); }
Task<bool> BillingAdapter::RefreshPurchases() { return Refresh(&Vantor::Billing::RefreshPurchases, "purchases"); }

Task<Billing::IPurchaseInfo> BillingAdapter::PurchaseAsync(Guid virtualProductId) {
    while (IsBusy()) co_await AnyTask(*_operation);
    const auto id = virtualProductId.ToString();
    const auto& products = Store().GetProducts();
    const auto listed = std::ranges::find(products, id, &Vantor::Billing::Product::VirtualProductId);
    if (listed == products.end()) throw ArgumentException("Product not found", "virtualProductId");
    const auto product = *listed; // the catalog may be refreshed meanwhile
    try {
        const auto purchase = Store().Purchase(product);
        _operation = purchase;
        co_return ToPurchaseInfo(co_await purchase);
    } catch (const Vantor::Error& error) {
        const bool canceled = error.Reason == NameOf(Vantor::Billing::ErrorCode::ErrorOperationCanceled);
        if (canceled)
            Log::Instance().Info(fmt::format("[BillingAdapter] canceled purchase product {}: {}", id, error.Reason));
        else
            Log::Instance().Error(fmt::format("[BillingAdapter] failed to purchase product {}: {}", id, error.Reason));
        const auto status = canceled ? Vantor::PurchaseStatus::Canceled : Vantor::PurchaseStatus::Failed;
        co_return ToPurchaseInfo({.Status = status, .Product = product});
    }
}

} // namespace Korvane::Client
