#include "client/platform/vantor/Assets.h"
#include "client/platform/vantor/Application.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/data/Files.h"
#include <atomic>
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
    CatchAndLog("the checksums of assets", [&] { // on failure all assets are downloaded again
        if (const auto stored = ReadFile(_checksumFile)) _checksums = FromJson<decltype(_checksums)>(*stored);
    });
}

/// Asset names come from the server, so names that would leave the folder are rejected.
static void VerifyFileName(const std::string& assetName) {
    if (assetName.empty() || assetName == "." || assetName == ".." ||
        assetName.find_first_of("/\\") != std::string::npos)
        throw Error(Error::Other, "\"" + assetName + "\" is not a valid file name.");
}

std::filesystem::path Assets::PathOf(const std::string& assetName) const {
    VerifyFileName(assetName);
    return _folder / assetName;
}

IAssetsAdapter::Names Assets::GetCached() const {
    Names names;
    for (const auto& [name, checksum] : _checksums)
        if (!Get(name).empty()) names.push_back(name);
    return names;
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
    for (auto& info : co_await _platform.Call<std::vector<AssetInfo>>("zephrin/2/assets", request))
        CatchAndLog("the list of assets", [&] {
            VerifyFileName(info.Name);
            assets[info.Name] = std::move(info);
        });
    co_return assets;
}

static std::string ChecksumOf(const std::string& content) {
    return fmt::format("{:02x}", fmt::join(GuidExtensions::Hash(content).Bytes, ""));
}

/// Replaces the old file only after the checksum matches. The URL may point to any host, so no token is sent.
static void Download(HttpTransport& cdn, const AssetInfo& asset, const std::filesystem::path& file,
                     std::atomic<std::size_t>& received) {
    const WebRequest request{.Uri = asset.CdnUrl, .OnProgress = [&](std::size_t bytes) { received = bytes; }};
    const auto reply = cdn.Send(request);
    if (!reply.IsSuccess()) throw Error(Error::Other, asset.Name + " cannot be loaded: " + reply.StatusText);
    if (ChecksumOf(reply.Body) != asset.Hash) throw Error(Error::Other, asset.Name + " has a wrong checksum.");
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
    // One for all files, because a new connection takes several round trips.
    const auto cdn =
        std::make_shared<HttpTransport>(missing.empty() ? "" : missing.front().CdnUrl, std::chrono::minutes(10));
    std::exception_ptr failure;
    for (const auto& asset : missing) {
        const auto received = std::make_shared<std::atomic<std::size_t>>();
        const auto download = RunOnWorker([=, this] { Download(*cdn, asset, PathOf(asset.Name), *received); });
        while (!download.done()) {
            const auto part = std::int64_t(*received);
            if (onProgress && part > 0 && part < asset.Size) onProgress(total, loaded + double(part));
            co_await WhenAny({download, MainQueue::Current().NextRun()});
        }
        try {
            download.Result();
            _checksums[asset.Name] = asset.Hash;
            ReplaceFile(_checksumFile, ToJson(_checksums));
        } catch (const Exception&) {
            failure = std::current_exception();
        }
        if (onProgress) onProgress(total, loaded += double(asset.Size));
    }
    if (failure) std::rethrow_exception(failure);
    OrderedMap<std::string, std::string> paths;
    for (const auto& [name, asset] : assets) paths[name] = Get(name);
    co_return paths;
}

static bool IsIntact(const std::filesystem::path& file, const std::string& checksum) {
    try {
        const auto content = ReadFile(file);
        return content && ChecksumOf(*content) == checksum;
    } catch (const FileException&) {
        return false;
    }
}

Task<> Assets::ForgetDamagedFiles() {
    const auto damaged = co_await RunOnWorker([folder = _folder, checksums = _checksums] {
        Names names;
        for (const auto& [name, checksum] : checksums)
            if (!IsIntact(folder / name, checksum)) names.push_back(name);
        return names;
    });
    for (const auto& name : damaged) _checksums.erase(name);
    if (!damaged.empty()) ReplaceFile(_checksumFile, ToJson(_checksums));
}

Task<IAssetsAdapter::Names> Assets::RemoveObsoleteAssets() {
    co_await ForgetDamagedFiles();
    const auto listed = co_await LoadMetadata({});
    if (listed.empty()) co_return {}; // the fault is the platform's, and the files may be needed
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
