#include "client/platform/adapters/BillingAdapter.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/vantor/PlatformClient.h"
#include <fmt/format.h>

namespace Korvane::Client {

Vantor::Billing& BillingAdapter::Store() const {
    if (auto* billing = _vantor.VantorBilling()) return *billing;
    throw InvalidOperationException("The platform has not started yet.");
}

std::vector<Billing::IProduct> BillingAdapter::GetProducts() const { return Store().GetProducts(); }
std::vector<Billing::IConsumable> BillingAdapter::GetConsumables() const { return Store().GetConsumables(); }

Task<bool> BillingAdapter::Refresh(Task<> refresh, std::string what) {
    try {
        co_await refresh;
        co_return true;
    } catch (const Vantor::Error& error) {
        Log::Instance().Error(
            fmt::format("[BillingAdapter] failed to refresh {}: {}, {}", what, error.Reason, error.what()));
        co_return false;
    }
}
Task<bool> BillingAdapter::RefreshCatalog() { return Refresh(Store().RefreshCatalog(), "catalog"); }
Task<bool> BillingAdapter::RefreshPurchases() { return Refresh(Store().RefreshPurchases(), "purchases"); }

Task<Billing::IPurchaseInfo> BillingAdapter::PurchaseAsync(Guid virtualProductId) {
    try {
        co_return co_await Store().Purchase(virtualProductId);
    } catch (const Vantor::Error& error) {
        const auto product = virtualProductId.ToString();
        const bool canceled = error.Reason == NameOf(Vantor::Billing::ErrorCode::ErrorOperationCanceled);
        if (canceled)
            Log::Instance().Info(
                fmt::format("[BillingAdapter] canceled purchase product {}: {}", product, error.Reason));
        else
            Log::Instance().Error(
                fmt::format("[BillingAdapter] failed to purchase product {}: {}", product, error.Reason));
        co_return Billing::IPurchaseInfo{.VirtualProductId = product,
                                         .Status = canceled ? Vantor::PurchaseStatus::Canceled
                                                            : Vantor::PurchaseStatus::Failed};
    }
}

} // namespace Korvane::Client
