#pragma once
#include "client/platform/adapters/IBillingAdapter.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class IResourceFacade;

enum class ProductCategory { Unknown, GemPack, Offer, Chest, BattlePass };
DESCRIBE_ENUM(ProductCategory, Unknown, GemPack, Offer, Chest, BattlePass)

/// Something that is sold for money, as the shop shows it.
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
    std::string Tag;
};
/// What the platform's store sells, with what the gateway knows of the player's purchases.
IProduct MakeProduct(const Billing::IProduct& billingProduct, const Model::CatalogProduct& catalogProduct);

class IPaymentService : public Service {
public:
    virtual ~IPaymentService() = default;
    /// What can be sold now, in the order of the store; nothing when the gateway doesn't answer.
    virtual Task<std::vector<IProduct>> GetProductsAsync() = 0;
    /// Buys and grants. `Failed` also when the money is paid and the goods have not come yet: they will at the next
    /// start.
    virtual Task<Vantor::PurchaseStatus> PurchaseProductAsync(Guid id) = 0;
    /// Grants what was paid for in an earlier run.
    virtual Task<> ConsumeUnconsumedPurchasesAsync() = 0;

    /// Throws an InvalidOperationException when the product isn't sold now.
    Task<IProduct> GetProductAsync(Guid id);
};

class PaymentService : public IPaymentService {
public:
    PaymentService(const Gateway::ApiGatewayClient& gateway, IBillingAdapter& billing, IResourceFacade& resources)
        : _gateway(gateway), _billing(billing), _resources(resources) {}

    Task<std::vector<IProduct>> GetProductsAsync() override;
    Task<Vantor::PurchaseStatus> PurchaseProductAsync(Guid id) override;
    Task<> ConsumeUnconsumedPurchasesAsync() override;

private:
    /// False when the gateway has not granted it. The log calls it by its kind.
    Task<bool> Consume(std::string purchaseId, std::string kind);

    const Gateway::ApiGatewayClient& _gateway;
    IBillingAdapter& _billing;
    IResourceFacade& _resources;
};

} // namespace Korvane::Client
