#pragma once
#include "client/foundation/assets/IAssetsDownloader.h"
#include "common/errors/Errors.h"

namespace Korvane::Client {
class IVantorService;

struct AssetMetadata {
    std::string Name, Hash, Url;
    std::int64_t Size = 0;
    std::string LocalPath; // of the copy on this device; empty when there is none
    bool IsCached = false; // and the copy is up to date
};

/// The platform does not say which assets there are.
struct VantorRequestException : Exception {
    using Exception::Exception;
};

/// Loads assets from the platform's drive: always all that are missing.
class VantorAssetsDownloader : public IAssetsDownloader {
public:
    explicit VantorAssetsDownloader(const IVantorService& vantorService) : _vantorService(vantorService) {}

    const FileMap& DownloadedAssets() const override { return _downloadedAssets; }
    Routine SyncRemoteAssetsAsync() override;
    Routine CleanupCacheAsync() override;
    Routine DownloadAssetsAsync(std::vector<std::string> assetIds) override;
    bool IsSyncing() const override { return _isSyncing; }

    /// No names mean all assets. Throws a VantorRequestException.
    Task<std::vector<AssetMetadata>> GetMetadata(std::vector<std::string> names) const;

private:
    Task<> Load(std::vector<std::string> names) const;

    const IVantorService& _vantorService;
    FileMap _downloadedAssets;
    bool _isSyncing = false;
};

} // namespace Korvane::Client
