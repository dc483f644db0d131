#pragma once
#include "client/platform/vantor/Billing.h"

namespace Korvane::Client {

/// What the game needs to know of the store's products and purchases.
namespace Billing {

struct IProduct {
    Guid VirtualProductId;
    std::string VirtualProductName;
    OrderedMap<std::string, std::uint32_t> Items; // amount by resource id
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
    std::string PurchaseId, VirtualProductId;
};

} // namespace Billing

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
