#pragma once
#include "client/foundation/assets/FileMapper.h"
#include "common/events/Event.h"
#include "engine/frame/Routine.h"

namespace Korvane::Client {
using namespace Engine;

/// Downloads assets from the cloud. Its operations are routines:
/// `CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING)`.
class IAssetsDownloader : public Service {
public:
    virtual ~IAssetsDownloader() = default;

    Event<double, double> OnDownloading; // bytes loaded, bytes in total

    /// File paths by asset name.
    virtual const FileMap& DownloadedAssets() const = 0;
    /// Removes what is obsolete and loads what is missing.
    virtual Routine SyncRemoteAssetsAsync() = 0;
    virtual Routine CleanupCacheAsync() = 0;
    virtual Routine DownloadAssetsAsync(std::vector<std::string> assetIds) = 0;
    virtual bool IsSyncing() const = 0;
    /// Whether the last sync could not load everything.
    virtual bool IsIncomplete() const { return false; }
    /// Completes when the running sync ends, successfully or not; immediately if none is running.
    Task<> SyncEnded();
};

/// For an app that ships with all its assets: downloads nothing.
class FakeAssetsDownloader : public IAssetsDownloader {
public:
    const FileMap& DownloadedAssets() const override { return _downloadedAssets; }
    Routine SyncRemoteAssetsAsync() override;
    Routine CleanupCacheAsync() override;
    Routine DownloadAssetsAsync(std::vector<std::string> assetIds) override;
    bool IsSyncing() const override { return false; }

private:
    const FileMap _downloadedAssets;
};

} // namespace Korvane::Client
