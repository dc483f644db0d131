#pragma once
#include "client/platform/vantor/Billing.h"
#include "common/numbers/Guid.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {

struct BillingOperationFailedException : Exception {
    using Exception::Exception;
};

/// What the platform's store sells and the player has bought there.
namespace Billing {

struct IProduct {
    Guid VirtualProductId;
    std::string VirtualProductName;
    OrderedMap<std::string, std::uint32_t> Items; // how much of each resource
    OrderedMap<std::string, std::string> Properties;
    std::string LocalizedPrice;
    std::uint64_t PriceAmountMicros = 0; // millionths of the currency's unit
    std::optional<DateTime> ExpiryDate;  // UTC
};

struct IPurchaseInfo {
    std::string PurchaseId, TransactionId, VirtualProductId, VirtualProductName;
    Vantor::PurchaseStatus Status{};
};

/// A purchase that has been paid and not been consumed.
struct IConsumable {
    std::string PurchaseId;
};

} // namespace Billing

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
