#include "client/platform/vantor/Billing.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/conversions/ConvertTo.h"
#include "common/tasks/ScopedFlag.h"
#include "model/platform/Catalog2.h"
#include <fmt/format.h>

namespace Korvane::Client::Vantor {

struct PurchaseRequest {
    Guid ProductId;
};
BOOST_DESCRIBE_STRUCT(PurchaseRequest, (), (ProductId))

struct CatalogReply {
    std::vector<json::value> VirtualProducts;
};
BOOST_DESCRIBE_STRUCT(CatalogReply, (), (VirtualProducts))

struct WalletReply {
    std::vector<json::value> Consumables;
};
BOOST_DESCRIBE_STRUCT(WalletReply, (), (Consumables))

/// Reads each entry by itself: an odd one is logged and left out, and the store opens with the others.
template <class T> static std::vector<T> ReadEntries(const std::vector<json::value>& entries, std::string_view what) {
    std::vector<T> read;
    for (const auto& entry : entries)
        CatchAndLog(what, [&] {
            T record;
            ReadElement(entry, record, JsonLocation{.strict = false});
            read.push_back(std::move(record));
        });
    return read;
}

[[noreturn]] static void ThrowError(Billing::ErrorCode code, const std::string& message) {
    Application::Get().Log("Billing", message);
    throw Error(NameOf(code), message);
}

/// Marks the client busy until the returned guard is destroyed. Throws if it is busy already.
auto Billing::BeginOperation() {
    if (_busy) ThrowError(ErrorCode::ErrorOperationInProgress, "Another async operation is in progress");
    return ScopedFlag(_busy);
}

Billing::Billing(PlatformClient& platform, Provider provider) : _platform(platform), _provider(provider) {
    if (provider != Provider::Simulator && provider != Provider::Default)
        throw Exception("Requested billing provider is not available!");
}

Task<> Billing::Initialize() {
    const auto operation = BeginOperation();
    co_await ReadCatalog();
    co_await ReadWallet();
    _initialized = true;
}

void Billing::VerifyInitialized() const {
    if (!_initialized) ThrowError(ErrorCode::ErrorNotInitialized, "Billing has not been initialized");
}

Task<> Billing::RefreshCatalog() {
    VerifyInitialized();
    const auto operation = BeginOperation();
    co_await ReadCatalog();
}

Task<> Billing::RefreshPurchases() {
    VerifyInitialized();
    const auto operation = BeginOperation();
    co_await ReadWallet();
}

/// "$4.99", or "4.99 EUR".
static std::string Localize(const Model::Catalog2::Price& price) {
    const auto amount = fmt::format("{}.{:02}", price.Value / 100, price.Value % 100);
    return price.Currency == "USD" ? "$" + amount : amount + " " + price.Currency;
}

/// A product's items and the end of its sale are encoded in its properties.
static Billing::Product ToProduct(const Model::Catalog2::VirtualProduct& virtualProduct) {
    const auto& sold = *virtualProduct.SimulatorStoreProduct;
    const auto& price = sold.StoreProduct.DefaultPrice;
    Billing::Product product{.VirtualProductName = virtualProduct.Name,
                             .VirtualProductId = virtualProduct.Id.ToString(),
                             .ProductType = virtualProduct.Type,
                             .StoreProductName = sold.Name,
                             .StoreProductId = sold.Id,
                             .Price = {.CurrencyCode = price.Currency,
                                       .PriceAmountMicros = std::uint64_t(price.Value) * 10'000,
                                       .LocalizedPrice = Localize(price)},
                             .LocalizedTitle = virtualProduct.Name};
    if (price.Currency == "USD") product.UsdDefaultPrice = product.Price;
    for (const auto& property : virtualProduct.Properties) {
        if (property.Type == "item")
            product.Items[property.Name] = std::uint32_t(ConvertTo<int>(property.Value));
        else if (property.Type == "scheduleEnd")
            product.ManageRules.push_back({Billing::Schedule{.End = DateTime::Parse(property.Value)}});
        else
            product.Properties[property.Name] = property.Value;
    }
    return product;
}

static Billing::Consumable ToConsumable(const Model::Payment::Consumable& bought,
                                        const std::vector<Billing::Product>& products) {
    Billing::Consumable consumable{bought.ProductName, bought.StoreProductName};
    for (const auto& item : bought.Items) consumable.Items[item.Name] = std::uint32_t(item.Amount - item.Used);
    const auto productId = bought.ProductId.ToString();
    const auto listed = std::ranges::find(products, productId, &Billing::Product::VirtualProductId);
    consumable.PurchaseDetails = {
        .PurchaseId = bought.Id.ToString(),
        .StorePurchaseId = bought.StoreId,
        .TransactionId = bought.ReceiptId,
        .Product = listed != products.end() ? *listed : Billing::Product{bought.ProductName, productId}};
    return consumable;
}

Task<> Billing::ReadCatalog() {
    const auto catalog = co_await _platform.Call<CatalogReply>("catalog/2/products");
    _products.clear();
    for (const auto& product :
         ReadEntries<Model::Catalog2::VirtualProduct>(catalog.VirtualProducts, "a product of the store's catalog"))
        if (product.Enabled && product.SimulatorStoreProduct && !product.Id.IsEmpty())
            CatchAndLog("reading product " + product.Name, [&] { _products.push_back(ToProduct(product)); });
}

Task<> Billing::ReadWallet() {
    const auto wallet = co_await _platform.Call<WalletReply>("payment/1/wallet");
    const auto before = std::exchange(_consumables, {});
    for (const auto& bought : ReadEntries<Model::Payment::Consumable>(wallet.Consumables, "a purchase in the wallet")) {
        if (bought.State != Model::Payment::ProductState::AVAILABLE) continue;
        const auto purchase = _consumables.emplace_back(ToConsumable(bought, _products)).PurchaseDetails;
        const auto isSame = [&](const Consumable& known) {
            return known.PurchaseDetails.PurchaseId == purchase.PurchaseId;
        };
        if (_initialized && std::ranges::none_of(before, isSame)) PendingPurchaseSucceeded(purchase);
    }
}

Task<Billing::PurchaseInfo> Billing::Purchase(Product product) {
    if (!std::ranges::count(_products, product.VirtualProductId, &Product::VirtualProductId))
        throw ArgumentException("Product not found", "product");
    const auto operation = BeginOperation();
    if (_provider == Provider::Default)
        ThrowError(ErrorCode::ErrorOther,
                   "Billing is disabled for the current provider = " + std::string(NameOf(_provider)));

    Application::Get().Log("Billing", "Initiating purchase for virtual product: " + product.VirtualProductName);
    const auto bought = co_await _platform.Call<Model::Payment::Consumable>(
        "payment/1/purchase", PurchaseRequest{Guid::Parse(product.VirtualProductId)});
    if (bought.Id.IsEmpty()) ThrowError(ErrorCode::ErrorOther, "The store gave no purchase.");
    co_return _consumables.emplace_back(ToConsumable(bought, _products)).PurchaseDetails;
}

} // namespace Korvane::Client::Vantor
