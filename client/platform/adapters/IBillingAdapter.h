#pragma once
#include "client/platform/vantor/Billing.h"

namespace Korvane::Client {

struct BillingOperationFailedException : Exception {
    using Exception::Exception;
};

/// In-app purchases. Usable once `IVantorService::Initialize` has completed.
class IBillingAdapter {
public:
    virtual ~IBillingAdapter() = default;
    /// The products of the last catalog refresh, in store order.
    virtual std::vector<Billing::IProduct> GetProducts() const = 0;
    virtual Task<bool> RefreshCatalog() = 0;
    /// Store errors are returned as a status: `Succeeded` means paid, `Canceled` that the player cancelled. Throws an
    /// ArgumentException for an unknown product.
    virtual Task<Billing::IPurchaseInfo> PurchaseAsync(Guid virtualProductId) = 0;
    virtual std::vector<Billing::IConsumable> GetConsumables() const = 0;
    virtual Task<bool> RefreshPurchases() = 0;
};

} // namespace Korvane::Client
