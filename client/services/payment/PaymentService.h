#pragma once
#include "client/platform/adapters/IBillingAdapter.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
class IPlayerProfileService;
class PlayerResourceService;

enum class ProductCategory { Unknown, GemPack, Offer, Chest, BattlePass };
DESCRIBE_ENUM(ProductCategory, Unknown, GemPack, Offer, Chest, BattlePass)

/// An in-app product, as the shop shows it.
struct IProduct {
    ProductCategory Category{};
    Guid Id;
    std::string VirtualProductName;
    std::string Name = "Unknown";
    std::string Icon;                    // may be empty
    std::optional<std::uint32_t> Amount; // of hard currency in a gem pack
    OrderedMap<std::string, std::uint32_t> Resources;
    std::string LocalizedPrice;
    std::uint64_t PriceAmountMicros = 0;
    std::optional<int> PurchaseCap, TimesPurchased;
    std::optional<DateTime> ExpiryDate;
    std::string Tag;            // of its tile; may be empty
    bool IsFtueProduct = false; // scripted by the tutorial: its tile comes first, and the store doesn't sell it
};

/// Whether both the cap and the number of purchases are known.
inline bool HasPurchaseCap(const IProduct& product) { return product.PurchaseCap && product.TimesPurchased; }
/// Never negative. Throws an ArgumentNullException unless the product `HasPurchaseCap`.
int GetNumRemainingPurchases(const IProduct& product);
inline bool IsSoldOut(const IProduct& product) {
    return HasPurchaseCap(product) && GetNumRemainingPurchases(product) == 0;
}

/// Its "category" property, written as a name or a number; `Unknown` if that is neither.
ProductCategory GetCategory(const Billing::IProduct& billingProduct);
/// Combines a billing product with the gateway's purchase counts.
IProduct MakeProduct(const Billing::IProduct& billingProduct, const Model::CatalogProduct& catalogProduct);

class IPaymentService : public Service {
public:
    virtual ~IPaymentService() = default;
    /// The products on sale, in store order; empty if the gateway request fails. First grants what is paid but not yet
    /// granted.
    virtual Task<std::vector<IProduct>> GetProductsAsync() = 0;
    /// Buys a product and grants its contents. Also returns `Failed` if it was paid but not granted; it is then granted
    /// at the next start, with the next listing, or in place of the next purchase of that product.
    virtual Task<Vantor::PurchaseStatus> PurchaseProductAsync(Guid id) = 0;
    /// Grants every purchase that is paid but not yet granted. One that the gateway refuses waits for the next call.
    virtual Task<> ConsumeUnconsumedPurchasesAsync() = 0;

    /// Throws an InvalidOperationException when the product isn't sold now.
    Task<IProduct> GetProductAsync(Guid id);
};

class PaymentService : public IPaymentService {
public:
    PaymentService(const Gateway::ApiGatewayClient& gateway, Gateway::ErrorHandlingHttpClient& httpClient,
                   IBillingAdapter& billing, PlayerResourceService& balances, IPlayerProfileService& profile)
        : _gateway(gateway), _httpClient(httpClient), _billing(billing), _balances(balances), _profile(profile) {}

    Task<std::vector<IProduct>> GetProductsAsync() override;
    Task<Vantor::PurchaseStatus> PurchaseProductAsync(Guid id) override;
    Task<> ConsumeUnconsumedPurchasesAsync() override;

private:
    /// The purchase of that product that is paid but not granted, or else a new one.
    Task<Billing::IPurchaseInfo> Pay(Guid id);
    /// The purchases that are paid and, as far as is known, not granted; none if the wallet can't be read.
    Task<std::optional<std::vector<Billing::IConsumable>>> FindUndelivered();
    /// Returns whether the purchase is granted and the balances show it. `kind` is used in the log message.
    Task<bool> Consume(Billing::IConsumable purchase, std::string kind);

    const Gateway::ApiGatewayClient& _gateway;
    Gateway::ErrorHandlingHttpClient& _httpClient;
    IBillingAdapter& _billing;
    PlayerResourceService& _balances;
    IPlayerProfileService& _profile;
    bool _mayHaveUndelivered = true; // purchases that are paid but not granted
    /// Purchases that the gateway was asked to grant and may have granted, for its answer was lost.
    std::vector<Billing::IConsumable> _unconfirmed;
};

} // namespace Korvane::Client
