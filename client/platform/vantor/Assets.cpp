#include "client/platform/vantor/Assets.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/data/Files.h"
#include <fmt/ranges.h>

namespace Korvane::Client::Vantor {

struct MetadataRequest {
    struct Variables {
        std::string app;
        BOOST_DESCRIBE_CLASS(Variables, (), (app), (), ())
    };
    struct Request {
        Variables variables;
        BOOST_DESCRIBE_CLASS(Request, (), (variables), (), ())
    };
    Request request;
    std::optional<std::vector<std::string>> names;
};
BOOST_DESCRIBE_STRUCT(MetadataRequest, (), (request, names))

Assets::Assets(PlatformClient& platform, std::string clientId)
    : _platform(platform), _clientId(std::move(clientId)), _folder(Application::Get().folder() / "Assets"),
      _checksumFile(Application::Get().folder() / "Checksums") {
    Guard("the checksums of assets", [&] { // without them all assets are loaded again
        if (const auto stored = ReadFile(_checksumFile)) _checksums = FromJson<decltype(_checksums)>(*stored);
    });
}

/// The platform names the files: none may lie elsewhere.
std::filesystem::path Assets::PathOf(const std::string& assetName) const {
    if (assetName.empty() || assetName == "." || assetName == ".." ||
        assetName.find_first_of("/\\") != std::string::npos)
        throw Error(Error::Other, "\"" + assetName + "\" is no name of a file.");
    return _folder / assetName;
}

std::string Assets::Get(const std::string& assetName) const {
    const auto path = PathOf(assetName);
    return exists(path) ? path.string() : "";
}

std::string Assets::GetChecksum(const std::string& assetName) const {
    const auto* checksum = _checksums.Get(assetName);
    return checksum && exists(PathOf(assetName)) ? *checksum : "";
}

Task<OrderedMap<std::string, AssetInfo>> Assets::LoadMetadata(Names names) {
    MetadataRequest request{{{_clientId}}};
    if (!names.empty()) request.names = std::move(names);
    OrderedMap<std::string, AssetInfo> assets;
    for (auto& info : co_await _platform.PostAsync<std::vector<AssetInfo>>("zephrin/2/assets", request))
        assets[info.Name] = std::move(info);
    co_return assets;
}

/// The old file stays until the new one is here as a whole. The address may lead anywhere, so it gets no token.
static void Download(const AssetInfo& asset, const std::filesystem::path& file) {
    const auto reply = HttpTransport(asset.CdnUrl, std::chrono::minutes(10)).Send({asset.CdnUrl});
    if (!reply.IsSuccess()) throw Error(Error::Other, asset.Name + " cannot be loaded: " + reply.StatusText);
    if (fmt::format("{:02x}", fmt::join(GuidExtensions::Hash(reply.Body).Bytes, "")) != asset.Hash)
        throw Error(Error::Other, asset.Name + " has come damaged.");
    ReplaceFile(file, reply.Body);
}

Task<OrderedMap<std::string, std::string>> Assets::Load(Names names, ProgressCallback onProgress) {
    const auto assets = co_await LoadMetadata(std::move(names));
    std::vector<AssetInfo> missing;
    double total = 0, loaded = 0;
    for (const auto& [name, asset] : assets)
        if (GetChecksum(name) != asset.Hash) {
            missing.push_back(asset);
            total += double(asset.Size);
        }
    for (const auto& asset : missing) {
        co_await RunOnWorker([asset, file = PathOf(asset.Name)] { Download(asset, file); });
        _checksums[asset.Name] = asset.Hash;
        ReplaceFile(_checksumFile, ToJson(_checksums));
        if (onProgress) onProgress(total, loaded += double(asset.Size));
    }
    OrderedMap<std::string, std::string> paths;
    for (const auto& [name, asset] : assets) paths[name] = Get(name);
    co_return paths;
}

Task<IAssetsAdapter::Names> Assets::RemoveObsoleteAssets() {
    const auto listed = co_await LoadMetadata({});
    Names removed;
    for (const auto& [name, checksum] : _checksums)
        if (!listed.contains(name)) removed.push_back(name);
    for (const auto& name : removed) {
        std::filesystem::remove(PathOf(name));
        _checksums.erase(name);
    }
    if (!removed.empty()) ReplaceFile(_checksumFile, ToJson(_checksums));
    co_return removed;
}

} // namespace Korvane::Client::Vantor
