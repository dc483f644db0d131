#include "client/platform/assets/VantorAssetsDownloader.h"
#include "client/foundation/log/ILog.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IAssetsAdapter.h"
#include "client/platform/vantor/PlatformClient.h"
#include "common/checks/Checks.h"
#include "common/tasks/ScopedFlag.h"
#include "engine/device/Preferences.h"
#include <fmt/format.h>

namespace Korvane::Client {

static IAssetsAdapter& AssetsOf(const IVantorService& platform) {
    return *VerifyNotNull(platform.AssetAdapter(), "AssetAdapter");
}

/// Excludes assets that other systems load.
static bool IsWanted(const std::string& name) {
    if (name.starts_with("characters--heroes--")) return name.ends_with(".json");
    return !name.starts_with("resources--") && !name.ends_with(".json") && !name.ends_with(".manifest");
}

/// How many files there were when they were complete; 0 while they are not.
static constexpr const char* CompleteKey = "AssetsAreComplete";

bool VantorAssetsDownloader::IsIncomplete() const {
    const auto complete = Preferences::Number(CompleteKey);
    return complete == 0 || float(_downloadedAssets.size()) < complete;
}

Routine VantorAssetsDownloader::SyncRemoteAssetsAsync() {
    const ScopedFlag syncing(_isSyncing);
    co_await CleanupCacheAsync();
    co_await DownloadAssetsAsync({});
}

Routine VantorAssetsDownloader::CleanupCacheAsync() {
    auto& log = Log::Instance();
    try {
        const auto removed = co_await AssetsOf(_vantorService).RemoveObsoleteAssets();
        if (const auto complete = Preferences::Number(CompleteKey); complete > 0 && !removed.empty())
            Preferences::Set(CompleteKey, complete - float(removed.size())); // nobody misses these
        log.Info(fmt::format("Vantor assets cleanup done. {} files removed.", removed.size()));
    } catch (const Exception& error) {
        const auto* refusal = dynamic_cast<const Vantor::Error*>(&error);
        log.Info(fmt::format("Vantor assets cleanup failed: {}, {}",
                             refusal ? std::string_view(refusal->Reason) : Vantor::Error::Other, error.what()));
    }
}

Task<std::vector<AssetMetadata>> VantorAssetsDownloader::GetMetadata(std::vector<std::string> names) const {
    auto& assets = AssetsOf(_vantorService);
    std::vector<AssetMetadata> metadata;
    try {
        for (const auto& [name, info] : co_await assets.LoadMetadata(std::move(names)))
            metadata.push_back({info.Name, info.Hash, info.CdnUrl, info.Size, assets.Get(info.Name),
                                info.Hash == assets.GetChecksum(info.Name)});
    } catch (const Exception& error) {
        throw VantorRequestException(std::string("Vantor load assets metadata failed: ") + error.what());
    }
    co_return metadata;
}

Routine VantorAssetsDownloader::DownloadAssetsAsync(std::vector<std::string>) {
    constexpr int Attempts = 2;
    const auto& assets = AssetsOf(_vantorService);
    bool succeeded = false;
    for (int attempt = 0; attempt < Attempts && !succeeded; ++attempt) {
        try {
            succeeded = co_await LoadMissing();
        } catch (const VantorRequestException& error) { // cached assets have to do, if they are complete
            Log::Instance().Error(error.what());
        }
    }
    _downloadedAssets.clear();
    for (const auto& name : assets.GetCached()) _downloadedAssets[name] = assets.Get(name);
    if (succeeded) Preferences::Set(CompleteKey, float(_downloadedAssets.size()));
    OnDownloading(1, 1);
}

Task<bool> VantorAssetsDownloader::LoadMissing() const {
    const auto metadata = co_await GetMetadata({});
    if (metadata.empty()) throw VantorRequestException("Vantor lists no assets.");
    std::vector<std::string> missing;
    for (const auto& asset : metadata)
        if (!asset.IsCached && IsWanted(asset.Name)) missing.push_back(asset.Name);
    Log::Instance().Info(fmt::format("Vantor assets: {} in total, {} not cached", metadata.size(), missing.size()));
    if (missing.empty()) co_return true;
    Preferences::Set(CompleteKey, 0);
    const bool all = missing.size() == metadata.size(); // an empty list requests all
    co_return co_await Load(all ? std::vector<std::string>() : missing);
}

Task<bool> VantorAssetsDownloader::Load(std::vector<std::string> names) const {
    auto& log = Log::Instance();
    try {
        const auto loaded =
            co_await AssetsOf(_vantorService).Load(std::move(names), [this, &log](double total, double now) {
                log.Info(fmt::format("Vantor loading progress: {}/{}", now, total));
                if (total > now) OnDownloading(now, total);
            });
        log.Info(fmt::format("Vantor load assets succeed: {}", loaded.size()));
        co_return true;
    } catch (const Exception& error) {
        log.Error(std::string("Vantor load assets failed: ") + error.what());
        co_return false;
    }
}

} // namespace Korvane::Client
