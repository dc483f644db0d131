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
class PlatformClient;

enum class PurchaseStatus { Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable };
DESCRIBE_ENUM(PurchaseStatus, Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable)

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

    struct CatalogPrice {
        std::string CurrencyCode;
        std::uint64_t PriceAmountMicros = 0; // millionths of the currency's unit
        std::string CountryCode, LocalizedPrice;
    };
    struct Schedule {
        DateTime Start, End; // UTC
    };
    struct ManageRule {
        std::optional<Billing::Schedule> Schedule;
    };
    struct Product {
        std::string VirtualProductName, VirtualProductId, ProductType, StoreProductName, StoreProductId;
        CatalogPrice Price;
        std::optional<CatalogPrice> UsdDefaultPrice;
        std::string LocalizedTitle;
        OrderedMap<std::string, std::uint32_t> Items; // amount by resource id
        OrderedMap<std::string, std::string> Properties;
        // ---- of subscriptions, which the simulator doesn't sell
        std::optional<CatalogPrice> IntroductoryPrice;
        bool EligibleForIntroductoryPrice = false;
        std::string SubscriptionPeriod;

        std::vector<ManageRule> ManageRules;
    };
    struct PurchaseInfo {
        PurchaseStatus Status{};
        std::string PurchaseId, StorePurchaseId, TransactionId, ReceiptData;
        Billing::Product Product;
    };
    /// A purchase that has been paid and not been consumed.
    struct Consumable {
        std::string VirtualProductName, StoreProductName;
        PurchaseInfo PurchaseDetails;
        OrderedMap<std::string, std::uint32_t> Items;
    };

    /// Throws for a provider that is not available on this device.
    Billing(PlatformClient& platform, Provider provider);
    ~Billing() { EndCoroutines(); }

    /// Loads the catalog and the wallet.
    Task<> Initialize();
    Task<> RefreshCatalog();
    Task<> RefreshPurchases();
    /// Throws an ArgumentException for a product that isn't in the catalog.
    Task<PurchaseInfo> Purchase(Product product);

    const std::vector<Product>& GetProducts() const { return _products; }
    const std::vector<Consumable>& GetConsumables() const { return _consumables; }

    /// A purchase started earlier has been paid.
    Event<const PurchaseInfo&> PendingPurchaseSucceeded;

private:
    auto BeginOperation();
    void VerifyInitialized() const;
    Task<> ReadCatalog();
    Task<> ReadWallet();

    PlatformClient& _platform;
    const Provider _provider;
    bool _initialized = false, _busy = false;
    std::vector<Product> _products;
    std::vector<Consumable> _consumables;
};

} // namespace Vantor
} // namespace Korvane::Client
