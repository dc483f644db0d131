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
using Common::Event; // the game data has events too

namespace Vantor {
enum class PurchaseStatus { Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable };
DESCRIBE_ENUM(PurchaseStatus, Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable)
} // namespace Vantor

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

namespace Vantor {
class PlatformClient;

/// The platform's store. One operation runs at a time. What fails throws an Error with the name of an `ErrorCode`.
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

    /// Throws for a store that this device doesn't have.
    Billing(PlatformClient& platform, Provider provider);
    ~Billing() { EndCoroutines(); }

    /// Reads what the store sells and what the player has.
    Task<> Initialize();
    Task<> RefreshCatalog();
    Task<> RefreshPurchases();
    /// Throws an ArgumentException for a product that isn't in the catalog.
    Task<Client::Billing::IPurchaseInfo> Purchase(Guid virtualProductId);

    const std::vector<Client::Billing::IProduct>& GetProducts() const { return _products; }
    const std::vector<Client::Billing::IConsumable>& GetConsumables() const { return _consumables; }

    /// Something that was begun earlier has been paid.
    Event<const std::string&> PendingPurchaseSucceeded; // its product

private:
    auto Begin();
    void RefuseUninitialized() const;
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
