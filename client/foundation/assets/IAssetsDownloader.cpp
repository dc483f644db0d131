#include "client/foundation/assets/IAssetsDownloader.h"

namespace Korvane::Client {

Task<> IAssetsDownloader::SyncEnded() {
    if (!IsSyncing()) co_return;
    const Completion<> ended;
    const auto reports = OnDownloading.Subscribe([ended](double progress, double total) {
        if (progress >= total) ended.Set();
    });
    co_await ended.task();
}

Routine FakeAssetsDownloader::SyncRemoteAssetsAsync() {
    OnDownloading(1, 1);
    co_return;
}

Routine FakeAssetsDownloader::CleanupCacheAsync() { co_return; }
Routine FakeAssetsDownloader::DownloadAssetsAsync(std::vector<std::string>) { co_return; }

} // namespace Korvane::Client
