#include "client/foundation/assets/IAssetsDownloader.h"

namespace Korvane::Client {

Routine FakeAssetsDownloader::SyncRemoteAssetsAsync() {
    OnDownloading(1, 1);
    co_return;
}

Routine FakeAssetsDownloader::CleanupCacheAsync() { co_return; }
Routine FakeAssetsDownloader::DownloadAssetsAsync(std::vector<std::string>) { co_return; }

} // namespace Korvane::Client
