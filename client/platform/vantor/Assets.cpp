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
static void Download(HttpTransport& http, const AssetInfo& asset, const std::filesystem::path& file,
                     std::atomic<std::int64_t>& loaded) {
    const auto count = [&, counted = std::int64_t(0)](std::size_t bytes) mutable {
        loaded += std::int64_t(bytes) - std::exchange(counted, bytes);
    };
    const auto reply = http.Send({.Uri = asset.CdnUrl, .OnProgress = count});
    if (!reply.IsSuccess()) throw Error(Error::Other, asset.Name + " cannot be loaded: " + reply.StatusText);
    if (ChecksumOf(reply.Body) != asset.Hash) throw Error(Error::Other, asset.Name + " has a wrong checksum.");
    ReplaceFile(file, reply.Body);
}

/// Loads one after another. The checksums are kept at once, so that an app which ends now goes on with the others at
/// its next start.
Task<> Assets::LoadFiles(std::shared_ptr<std::vector<AssetInfo>> missing,
                         std::shared_ptr<std::atomic<std::int64_t>> loaded) {
    std::exception_ptr failure;
    while (!missing->empty()) {
        const auto asset = std::move(missing->back());
        missing->pop_back();
        try {
            co_await RunOnWorker([=, &http = _platform.BaseClient(), path = PathOf(asset.Name)] {
                Download(http, asset, path, *loaded);
            });
            _checksums[asset.Name] = asset.Hash;
            ReplaceFile(_checksumFile, ToJson(_checksums));
        } catch (const TimeoutException&) {
            throw; // over a dead line, each of the others would take as long
        } catch (const Exception&) {
            failure = std::current_exception();
        }
    }
    if (failure) std::rethrow_exception(failure);
}

Task<OrderedMap<std::string, std::string>> Assets::Load(Names names, ProgressCallback onProgress) {
    const auto assets = co_await LoadMetadata(std::move(names));
    const auto missing = std::make_shared<std::vector<AssetInfo>>();
    const auto loaded = std::make_shared<std::atomic<std::int64_t>>();
    std::int64_t total = 0, reported = 0;
    for (const auto& [name, asset] : assets) {
        if (GetChecksum(name) == asset.Hash) continue;
        missing->push_back(asset);
        total += asset.Size;
    }
    std::vector<Task<>> connections; // the files are small, so a single one would mostly wait for the next reply
    for (int i = 0; i < 6; ++i) connections.push_back(LoadFiles(missing, loaded));
    std::exception_ptr failure;
    for (const auto& connection : connections) {
        while (!connection.done()) {
            co_await NextFrame();
            if (onProgress && *loaded > reported) onProgress(double(total), double(reported = *loaded));
        }
        try {
            connection.Result();
        } catch (const Exception&) {
            failure = std::current_exception();
        }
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
