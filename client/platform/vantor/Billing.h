#pragma once
#include "client/platform/vantor/AsyncService.h"
#include "common/lists/OrderedMap.h"
#include "common/numbers/DateTime.h"

namespace Korvane::Client::Vantor {

enum class PurchaseStatus { Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable };
DESCRIBE_ENUM(PurchaseStatus, Succeeded, Failed, Canceled, Pending, Restored, Waiting, Expired, Refunded, Unavailable)

/// The platform's store and what the player has bought there.
class Billing : AsyncService {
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
    /// When the store offers a product.
    struct ManageRule {
        std::optional<Vantor::Billing::Schedule> Schedule;
    };
    struct Product {
        std::string VirtualProductName, VirtualProductId, ProductType, StoreProductName, StoreProductId;
        CatalogPrice Price, UsdDefaultPrice;
        std::string LocalizedTitle;
        OrderedMap<std::string, std::uint32_t> Items;
        OrderedMap<std::string, std::string> Properties;
        std::vector<ManageRule> ManageRules;
    };
    struct PurchaseInfo {
        PurchaseStatus Status{};
        std::string PurchaseId, StorePurchaseId, TransactionId, ReceiptData;
        Vantor::Billing::Product Product;
    };
    /// A purchase that has been paid and not been consumed.
    struct Consumable {
        std::string VirtualProductName, StoreProductName;
        PurchaseInfo PurchaseDetails;
        OrderedMap<std::string, std::uint32_t> Items;
    };

    using SuccessCallback = std::function<void()>;
    using ErrorCallback = std::function<void(ErrorCode, const std::string& message)>;
    using PurchaseSuccessCallback = std::function<void(const PurchaseInfo&)>;
    using PurchaseErrorCallback = std::function<void(ErrorCode, const PurchaseInfo&)>;

    /// Throws for a store that this device doesn't have.
    Billing(std::shared_ptr<Vantor::Session> session, Provider provider);

    /// Reads what the store sells and the player has. `onPendingPurchaseSuccess` hears of purchases that were begun
    /// earlier and have now been paid.
    void Initialize(SuccessCallback onSuccess, ErrorCallback onError, PurchaseSuccessCallback onPendingPurchaseSuccess);
    void RefreshCatalog(SuccessCallback onSuccess, ErrorCallback onError);
    void RefreshPurchases(SuccessCallback onSuccess, ErrorCallback onError);
    /// Throws an ArgumentException for a product that isn't in the catalog.
    void Purchase(const Product& product, PurchaseSuccessCallback onSuccess, PurchaseErrorCallback onError);

    const std::vector<Product>& GetProducts() const { return _products; }
    const std::vector<Consumable>& GetConsumables() const { return _consumables; }

private:
    const Provider _provider;
    std::vector<Product> _products;
    std::vector<Consumable> _consumables;
    PurchaseSuccessCallback _onPendingPurchaseSuccess;
    bool _initialized = false, _busy = false;
};

} // namespace Korvane::Client::Vantor
