#include "client/platform/vantor/Billing.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/conversions/ConvertTo.h"
#include "common/errors/Finally.h"
#include "model/platform/Catalog2.h"
#include <fmt/format.h>

namespace Korvane::Client::Vantor {
using namespace Client::Billing;
using Model::Payment::Consumable;

struct PurchaseRequest {
    Guid ProductId;
};
BOOST_DESCRIBE_STRUCT(PurchaseRequest, (), (ProductId))

[[noreturn]] static void ThrowError(Billing::ErrorCode code, const std::string& message) {
    Application::Get().Log("Billing", message);
    throw Error(NameOf(code), message);
}

/// Marks the client busy until the returned guard is destroyed. Throws if it is busy already.
auto Billing::BeginOperation() {
    if (_busy) ThrowError(ErrorCode::ErrorOperationInProgress, "Another async operation is in progress");
    _busy = true;
    return Finally([this] { _busy = false; });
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

/// A product's items and expiry date are encoded in its properties.
static IProduct ToProduct(const Model::Catalog2::VirtualProduct& virtualProduct) {
    const auto& price = virtualProduct.SimulatorStoreProduct->StoreProduct.DefaultPrice;
    IProduct product{.VirtualProductId = virtualProduct.Id,
                     .VirtualProductName = virtualProduct.Name,
                     .LocalizedPrice = Localize(price),
                     .PriceAmountMicros = std::uint64_t(price.Value) * 10'000};
    for (const auto& property : virtualProduct.Properties) {
        if (property.Type == "item")
            product.Items[property.Name] = std::uint32_t(ConvertTo<int>(property.Value));
        else if (property.Type == "scheduleEnd")
            product.ExpiryDate = std::max(product.ExpiryDate, std::optional(DateTime::Parse(property.Value)));
        else
            product.Properties[property.Name] = property.Value;
    }
    return product;
}

Task<> Billing::ReadCatalog() {
    const auto catalog = co_await _platform.PostAsync<Model::Catalog2::GetCatalogResponse>("catalog/2/products");
    _products.clear();
    for (const auto& product : catalog.VirtualProducts)
        if (product.Enabled && product.SimulatorStoreProduct && !product.Id.IsEmpty())
            CatchAndLog("reading product " + product.Name, [&] { _products.push_back(ToProduct(product)); });
}

Task<> Billing::ReadWallet() {
    const auto wallet = co_await _platform.PostAsync<Model::Payment::Wallet>("payment/1/wallet");
    const auto before = std::exchange(_consumables, {});
    for (const auto& bought : wallet.Consumables) {
        if (bought.State != Model::Payment::ProductState::AVAILABLE) continue;
        _consumables.push_back({bought.Id.ToString()});
        if (_initialized && !std::ranges::count(before, _consumables.back().PurchaseId, &IConsumable::PurchaseId))
            PendingPurchaseSucceeded(bought.ProductName);
    }
}

Task<IPurchaseInfo> Billing::Purchase(Guid virtualProductId) {
    const auto product = std::ranges::find(_products, virtualProductId, &IProduct::VirtualProductId);
    if (product == _products.end()) throw ArgumentException("Product not found", "product");
    const auto name = product->VirtualProductName;
    const auto operation = BeginOperation();
    if (_provider == Provider::Default)
        ThrowError(ErrorCode::ErrorOther,
                   "Billing is disabled for the current provider = " + std::string(NameOf(_provider)));

    Application::Get().Log("Billing", "Initiating purchase for virtual product: " + name);
    const auto bought =
        co_await _platform.PostAsync<Consumable>("payment/1/purchase", PurchaseRequest{virtualProductId});
    _consumables.push_back({bought.Id.ToString()});
    co_return IPurchaseInfo{bought.Id.ToString(), bought.ReceiptId, virtualProductId.ToString(), name};
}

} // namespace Korvane::Client::Vantor
