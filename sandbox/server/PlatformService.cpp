#include "common/checks/Signature.h"
#include "common/conversions/Base64.h"
#include "common/data/Files.h"
#include "common/http/HttpTransport.h"
#include "common/tasks/Clock.h"
#include "model/platform/Catalog2.h"
#include "model/platform/Session.h"
#include "model/platform/Zephrin.h"
#include "sandbox/rules/Find.h"
#include "sandbox/server/Services.h"
#include <fmt/ranges.h>

namespace Korvane::Sandbox {

/// `code` is one that the platform's library knows.
static RequestError PlatformRequestError(int status, const char* code, const std::string& message) {
    return {status, code, message};
}

static const HttpReply Accepted{.Status = 204};

// ---- session ------------------------------------------------------------------------------------------------------

static Session::LoginPlayerResponse LogIn(const Player& player) {
    Session::LoginPlayerResponse reply;
    reply.RefreshToken = player.Platform.RefreshToken;
    reply.AccessToken = player.Platform.AccessToken;
    reply.AccessTokenExpiresIn = 24 * 60 * 60;
    reply.Player.Id = player.Platform.PlayerId;
    reply.Player.CustomerId =
        std::stoll(player.Platform.PlayerId.substr(0, 8), nullptr, 16); // short enough to read out
    return reply;
}

struct RegisterRequest {
    std::string env; // a JSON object in Base64
    std::string signature;
};
BOOST_DESCRIBE_STRUCT(RegisterRequest, (), (env, signature))

struct RestoreRequest {
    std::string RefreshToken;
};
BOOST_DESCRIBE_STRUCT(RestoreRequest, (), (RefreshToken))

static Session::LoginPlayerResponse Register(Backend& backend, const RegisterRequest& request) {
    boost::system::error_code error;
    if (!json::parse(DecodeBase64(request.env), error).is_object())
        throw PlatformRequestError(400, "ErrorInvalidParameters", "env is not valid.");
    if (!ConstantTimeEquals(request.signature, Sign(request.env, backend.Secret)))
        throw PlatformRequestError(401, "ErrorOther", "The client's secret is wrong.");
    return LogIn(*backend.Players.Current());
}

static Session::LoginPlayerResponse Restore(const Player& player, const RestoreRequest& request) {
    if (!ConstantTimeEquals(request.RefreshToken, player.Platform.RefreshToken)) throw Unauthorized();
    return LogIn(player);
}

/// Tells clients with outdated game data to flush their cache.
static HttpReply GetConfiguration(Backend& backend) {
    json::value gates;
    WriteJson(backend.Options.featureGates, gates);
    const bool isOutdated = backend.Players.Current()->DataHash != backend.Data->Hash;
    const auto body = json::serialize(json::object{{"ForceFlushCache", isOutdated}, {"FeatureGates", gates}});
    return {.Body = body, .Headers = {{"X-Signature", Sign(body, backend.Secret)}}};
}

static json::value GetErasureState(Backend& backend) { return json::object{{"State", backend.Options.erasureState}}; }

// ---- store --------------------------------------------------------------------------------------------------------

static Payment::Price PriceOf(const StoreProduct& product) { return {"USD", product.UsdCents}; }

static std::optional<DateTime> EndOfSale(const Player& player, const StoreProduct& product) {
    if (product.DaysOnSale == 0) return std::nullopt;
    // A player who was created while the clock was ahead is a new one until then.
    return std::min(player.CreatedAt, DateTimeProvider::UtcNow()) + std::chrono::days(product.DaysOnSale);
}

static bool IsOnSale(const Player& player, const StoreProduct& product) {
    const auto end = EndOfSale(player, product);
    return !end || DateTimeProvider::UtcNow() < *end;
}

/// A product's contents are listed as properties of type "item".
static Catalog2::GetCatalogResponse GetProducts(const Player& player) {
    Catalog2::GetCatalogResponse catalog;
    for (const auto& product : player.Data->ServerOnly.Products) {
        if (!IsOnSale(player, product)) continue;
        auto& sold = catalog.VirtualProducts.emplace_back();
        sold.Id = product.Id;
        sold.Name = product.Name;
        sold.Enabled = true;
        sold.SimulatorStoreProduct.emplace().StoreProduct.DefaultPrice = PriceOf(product);
        const auto add = [&](const char* type, std::string name, std::string value) {
            sold.Properties.push_back({type, {}, std::move(value), std::move(name)});
        };
        add("text", "category", product.Category);
        add("text", "name", product.Name);
        add("text", "icon", product.Icon);
        if (const auto end = EndOfSale(player, product)) add("scheduleEnd", "scheduleEnd", end->ToString());
        for (const auto& item : product.Items) add("item", item.ResourceId, std::to_string(item.Quantity));
    }
    return catalog;
}

struct PurchaseRequest {
    Guid ProductId;
};
BOOST_DESCRIBE_STRUCT(PurchaseRequest, (), (ProductId))

static Payment::Consumable BuyProduct(Player& player, const PurchaseRequest& request) {
    const auto& products = player.Data->ServerOnly.Products;
    const auto product = std::ranges::find(products, request.ProductId, &StoreProduct::Id);
    if (product == products.end() || !IsOnSale(player, *product))
        throw PlatformRequestError(404, "ErrorOperationFailed", "Unknown product.");
    auto& wallet = player.Platform.Wallet;
    if (product->PurchaseCap && TimesConsumablePurchased(wallet, {.Id = product->Id}) >= product->PurchaseCap)
        throw PlatformRequestError(409, "ErrorOperationFailed", "It can't be bought again.");

    const auto now = DateTimeProvider::UtcNow().ToEpochMilliseconds();
    auto& purchase = wallet.Consumables.emplace_back();
    purchase.Id = Guid::New();
    purchase.ProductId = product->Id;
    purchase.ProductName = product->Name;
    purchase.Price = purchase.UsdPrice = PriceOf(*product);
    purchase.Store = Payment::Store::SIMULATOR;
    purchase.Created = purchase.Purchased = now;
    for (const auto& item : product->Items) purchase.Items.push_back({item.Quantity, 0, item.ResourceId});
    wallet.Transactions.push_back({now, Payment::TransactionType::PURCHASE, {}, purchase.Id, {}, Guid::New()});
    return purchase;
}

// ---- push messages, assets, analytics, advertisements -------------------------------------------------------------

struct DeviceRequest {
    std::string messageToken;
};
BOOST_DESCRIBE_STRUCT(DeviceRequest, (), (messageToken))

static HttpReply RegisterDevice(const Player&, const DeviceRequest& request) {
    if (request.messageToken.empty())
        throw PlatformRequestError(400, "ErrorInvalidParameters", "messageToken is missing.");
    return Accepted;
}

struct AssetRequest {
    std::vector<std::string> names; // all when there are none
};
BOOST_DESCRIBE_STRUCT(AssetRequest, (), (names))

static std::vector<std::string> ListFiles(const std::filesystem::path& folder) {
    std::vector<std::string> names;
    if (!folder.empty())
        for (const auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.is_regular_file()) names.push_back(entry.path().filename());
    std::ranges::sort(names);
    return names;
}

/// MD5 in hexadecimal digits.
static std::string HashOf(const std::string& content) {
    return fmt::format("{:02x}", fmt::join(GuidExtensions::Hash(content).Bytes, ""));
}

/// Serves only names listed in the folder, which prevents path traversal.
static std::string ReadAsset(const Backend& backend, const std::string& name) {
    const auto& folder = backend.Options.assetFolder;
    if (!std::ranges::count(ListFiles(folder), name))
        throw PlatformRequestError(404, "ErrorAssetNotFound", "No asset " + name + ".");
    return ReadFile(folder / name).value_or("");
}

static std::vector<Zephrin::AssetInfo> GetAssets(Backend& backend, const AssetRequest& request) {
    const auto& folder = backend.Options.assetFolder;
    std::vector<Zephrin::AssetInfo> assets;
    for (const auto& name : request.names.empty() ? ListFiles(folder) : request.names) {
        const auto content = ReadAsset(backend, name);
        const auto modified = std::filesystem::last_write_time(folder / name).time_since_epoch();
        assets.push_back({name, HashOf(content), backend.Address() + "platform/files/" + EscapeUri(name),
                          std::int64_t(content.size()), modified / std::chrono::milliseconds(1)});
    }
    return assets;
}

static HttpReply GetFile(Backend& backend, const std::string& name) {
    return {200, ReadAsset(backend, name), "application/octet-stream"};
}

static HttpReply StoreEvents(Backend& backend, const std::vector<AnalyticsEvent>& events) {
    for (const auto& event : events) backend.Analytics.Add(event);
    return Accepted;
}

/// The pages' bodies lie in the data folder, beside the frame that they share.
static HttpReply GetPage(Backend& backend, const std::string& name) {
    const auto folder = backend.Options.dataFolder / "pages";
    const bool isPlainName = std::ranges::all_of(name, [](char c) { return (c >= 'a' && c <= 'z') || c == '-'; });
    const auto body = isPlainName ? ReadFile(folder / (name + ".html")) : std::nullopt;
    if (!body) throw PlatformRequestError(404, "ErrorOther", "There is no such page.");
    return {200, ReadFile(folder / "_head.html").value_or("") + *body, "text/html; charset=utf-8"};
}

// -------------------------------------------------------------------------------------------------------------------

static const Endpoint PlatformEndpoints[] = {
    {"POST session/1/sessions/register", Handle<Register>, true},
    {"POST session/1/sessions/restore", Handle<Restore>, true},
    {"POST configuration/1/fetch", Handle<GetConfiguration>},
    {"POST erasure/1/state", Handle<GetErasureState>},
    {"POST catalog/2/products", Handle<GetProducts>},
    {"POST payment/1/wallet", Handle<[](const Player& player) { return player.Platform.Wallet; }>},
    {"POST payment/1/purchase", Handle<BuyProduct>},
    {"POST push2/1/devices/register", Handle<RegisterDevice>},
    {"POST push2/1/devices/unregister", Handle<[](const Player&) { return Accepted; }>},
    {"POST push2/2/campaigns/{campaignId}/feedback",
     Handle<[](const Player&, const std::string&) { return Accepted; }>},
    {"POST zephrin/2/assets", Handle<GetAssets>},
    {"GET files/{name}", Handle<GetFile>, true},
    {"POST analytics/1/events", Handle<StoreEvents>},
    {"POST ads/1/placements", Handle<[](const Player&) { return Accepted; }>},
    {"GET pages/{name}", Handle<GetPage>, true},
    {"GET privacyweb/index.html", Handle<[](Backend& backend) { return GetPage(backend, "privacy"); }>, true},
};

struct PlatformError {
    std::string Code, Message;
};
BOOST_DESCRIBE_STRUCT(PlatformError, (), (Code, Message))

static std::string FormatPlatformError(const RequestError& error) {
    const bool isKnown = error.Name.starts_with("Error");
    const auto other = error.Status == 400 ? "ErrorInvalidParameters" : "ErrorOther";
    return ToJson(PlatformError{isKnown ? error.Name : other, error.what()});
}

Service PlatformService() {
    return {"platform/", PlatformEndpoints,
            [](const Player& player) -> const std::string& { return player.Platform.AccessToken; },
            FormatPlatformError};
}

} // namespace Korvane::Sandbox
