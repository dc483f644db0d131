#pragma once
#include "client/foundation/assets/FileMapper.h"
#include "common/events/Event.h"
#include "engine/frame/Routine.h"

namespace Korvane::Client {
using namespace Engine;

/// Brings assets from the cloud to this device. Its work is done in routines:
/// `CoroutineHelper::StartCoroutine(downloader.SyncRemoteAssetsAsync(), ECoroutineGroup::FILE_LOADING)`.
class IAssetsDownloader : public Service {
public:
    virtual ~IAssetsDownloader() = default;

    Event<double, double> OnDownloading; // how much is there, of how much in all

    /// Where the file of each asset lies, by its name.
    virtual const FileMap& DownloadedAssets() const = 0;
    /// Removes what is obsolete and loads what is missing.
    virtual Routine SyncRemoteAssetsAsync() = 0;
    virtual Routine CleanupCacheAsync() = 0;
    virtual Routine DownloadAssetsAsync(std::vector<std::string> assetIds) = 0;
    virtual bool IsSyncing() const = 0;
    /// However that ends; at once when nothing is being synchronised.
    Task<> SyncEnded();
};

/// For an app that brings all its assets along: there is nothing to load.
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
