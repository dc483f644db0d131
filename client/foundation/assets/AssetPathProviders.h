#pragma once
#include "client/foundation/assets/FileMapper.h"
#include "client/foundation/assets/IAssetPathProvider.h"

namespace Korvane::Client {
class IAssetsDownloader;

/// What has been downloaded, as it stands at the moment.
class VantorAssetPathProvider : public IAssetPathProvider {
public:
    explicit VantorAssetPathProvider(const IAssetsDownloader& downloader) : _downloader(downloader) {}
    std::string GetPath(const std::string& assetId) const override;
    std::vector<std::string> GetAllPaths() const override;

private:
    const IAssetsDownloader& _downloader;
};

/// Files of this machine.
class LocalAssetPathProvider : public IAssetPathProvider {
public:
    /// Those of the folder "AssetBundles" beside the packaged data.
    LocalAssetPathProvider();
    explicit LocalAssetPathProvider(FileMap assetsMap) : _assetsMap(std::move(assetsMap)) {}
    std::string GetPath(const std::string& assetId) const override;
    std::vector<std::string> GetAllPaths() const override;

protected:
    const FileMap _assetsMap;
};

/// Folders that are a bundle each.
struct EditorAssetBundleConfig {
    std::string RootPath;               // that holds them. With "*" in it: a folder of that path below each of its own
    std::string NamingConvention = "*"; // "*" stands for the folder's name in lower case
};
/// Where the art of the game is made.
std::vector<EditorAssetBundleConfig> CreateEditorAssetBundleConfigs();

/// Bundles that are not packed yet.
class EditorAssetBundlesPathProvider : public LocalAssetPathProvider {
public:
    /// Of two folders with the same name the one of the later root counts.
    explicit EditorAssetBundlesPathProvider(const std::vector<EditorAssetBundleConfig>& configs);
    std::string GetPath(const std::string& assetId) const override;
};

} // namespace Korvane::Client
