#pragma once
#include "common/errors/Errors.h"
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/Guid.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
using Common::Event; // not Model::Event

namespace Vantor {
enum class PurchaseStatus { Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable };
DESCRIBE_ENUM(PurchaseStatus, Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable)
} // namespace Vantor

/// Product and purchase records of the platform's store.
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
    std::string PurchaseId;
};

} // namespace Billing

namespace Vantor {
class PlatformClient;

/// The platform's billing client. One operation runs at a time. Failures throw an Error with the name of an
/// `ErrorCode`.
class Billing : public CoroutineOwner {
public:
    enum class Provider { Default, Simulator, GooglePlay, Itunes, MicrosoftStore, Amazon };
    DESCRIBE_NESTED_ENUM(Provider, Default, Simulator, GooglePlay, Itunes, MicrosoftStore, Amazon)
    enum class ErrorCode {
        ErrorNetwork,
        ErrorOther,
        ErrorNotInitialized,
        ErrorOperationCanceled,
        ErrorMigrationFailed,
        ErrorOperationFailed,
        ErrorInsufficientItems,
        ErrorOperationInProgress
    };
    DESCRIBE_NESTED_ENUM(ErrorCode, ErrorNetwork, ErrorOther, ErrorNotInitialized, ErrorOperationCanceled,
                         ErrorMigrationFailed, ErrorOperationFailed, ErrorInsufficientItems, ErrorOperationInProgress)

    /// Throws for a provider that is not available on this device.
    Billing(PlatformClient& platform, Provider provider);
    ~Billing() { EndCoroutines(); }

    /// Loads the catalog and the wallet.
    Task<> Initialize();
    Task<> RefreshCatalog();
    Task<> RefreshPurchases();
    /// Throws an ArgumentException for a product that isn't in the catalog.
    Task<Client::Billing::IPurchaseInfo> Purchase(Guid virtualProductId);

    const std::vector<Client::Billing::IProduct>& GetProducts() const { return _products; }
    const std::vector<Client::Billing::IConsumable>& GetConsumables() const { return _consumables; }

    /// A purchase started earlier has been paid.
    Event<const std::string&> PendingPurchaseSucceeded; // the product name

private:
    auto BeginOperation();
    void VerifyInitialized() const;
    Task<> ReadCatalog();
    Task<> ReadWallet();

    PlatformClient& _platform;
    const Provider _provider;
    bool _initialized = false, _busy = false;
    std::vector<Client::Billing::IProduct> _products;
    std::vector<Client::Billing::IConsumable> _consumables;
};

} // namespace Vantor
} // namespace Korvane::Client
