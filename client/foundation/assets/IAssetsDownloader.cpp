#include "client/foundation/assets/IAssetsDownloader.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<> IAssetsDownloader::SyncEnded() {
    while (IsSyncing()) co_await NextFrame();
}

Routine FakeAssetsDownloader::SyncRemoteAssetsAsync() {
    OnDownloading(1, 1);
    co_return;
}

Routine FakeAssetsDownloader::CleanupCacheAsync() { co_return; }
Routine FakeAssetsDownloader::DownloadAssetsAsync(std::vector<std::string>) { co_return; }

} // namespace Korvane::Client
