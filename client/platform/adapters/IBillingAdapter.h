#pragma once
#include "client/platform/vantor/Billing.h"

namespace Korvane::Client {

struct BillingOperationFailedException : Exception {
    using Exception::Exception;
};

/// The platform's store. It is open once `IVantorService::Initialize` has ended.
class IBillingAdapter {
public:
    virtual ~IBillingAdapter() = default;
    /// Those last read, in the order of the store.
    virtual std::vector<Billing::IProduct> GetProducts() const = 0;
    virtual Task<bool> RefreshCatalog() = 0;
    /// Ends with a status whatever the store says: `Succeeded` is paid, `Canceled` was the player's wish. Throws an
    /// ArgumentException when the store has no such product.
    virtual Task<Billing::IPurchaseInfo> PurchaseAsync(Guid virtualProductId) = 0;
    virtual std::vector<Billing::IConsumable> GetConsumables() const = 0;
    virtual Task<bool> RefreshPurchases() = 0;
};

} // namespace Korvane::Client
