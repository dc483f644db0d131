#pragma once
#include "client/foundation/assets/IAssetsDownloader.h"
#include "common/errors/Errors.h"

namespace Korvane::Client {
class IVantorService;

struct AssetMetadata {
    std::string Name, Hash, Url;
    std::int64_t Size = 0;
    std::string LocalPath; // empty if there is no local file
    bool IsCached = false; // the local file is up to date
};

/// The asset metadata request failed.
struct VantorRequestException : Exception {
    using Exception::Exception;
};

/// Downloads all missing assets from the platform's asset storage.
class VantorAssetsDownloader : public IAssetsDownloader {
public:
    explicit VantorAssetsDownloader(const IVantorService& vantorService) : _vantorService(vantorService) {}

    const FileMap& DownloadedAssets() const override { return _downloadedAssets; }
    Routine SyncRemoteAssetsAsync() override;
    Routine CleanupCacheAsync() override;
    Routine DownloadAssetsAsync(std::vector<std::string> assetIds) override;
    bool IsSyncing() const override { return _isSyncing; }
    /// Remembered across starts, because only the platform's list tells whether the files on this device are complete.
    bool IsIncomplete() const override;

    /// An empty list means all assets. Throws a VantorRequestException.
    Task<std::vector<AssetMetadata>> GetMetadata(std::vector<std::string> names) const;

private:
    /// Throws like `GetMetadata`, also for an empty list. Both tell whether everything is there.
    Task<bool> LoadMissing() const;
    Task<bool> Load(std::vector<std::string> names) const;

    const IVantorService& _vantorService;
    FileMap _downloadedAssets;
    bool _isSyncing = false;
};

} // namespace Korvane::Client
