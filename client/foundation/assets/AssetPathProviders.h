#pragma once
#include "client/foundation/assets/FileMapper.h"
#include "client/foundation/assets/IAssetPathProvider.h"
#include <filesystem>

namespace Korvane::Client {
class IAssetsDownloader;

/// Paths of the assets that have been downloaded so far.
class VantorAssetPathProvider : public IAssetPathProvider {
public:
    explicit VantorAssetPathProvider(const IAssetsDownloader& downloader) : _downloader(downloader) {}
    std::string GetPath(const std::string& assetId) const override;
    bool Has(const std::string& assetId) const override;
    std::vector<std::string> GetAllPaths() const override;

private:
    const IAssetsDownloader& _downloader;
};

/// Paths of local files.
class LocalAssetPathProvider : public IAssetPathProvider {
public:
    /// "AssetBundles", next to the packaged data.
    static std::filesystem::path DefaultFolder();
    /// Maps the default folder.
    LocalAssetPathProvider();
    explicit LocalAssetPathProvider(FileMap assetsMap) : _assetsMap(std::move(assetsMap)) {}
    std::string GetPath(const std::string& assetId) const override;
    bool Has(const std::string& assetId) const override { return _assetsMap.contains(assetId); }
    std::vector<std::string> GetAllPaths() const override;

protected:
    const FileMap _assetsMap;
};

/// Describes a set of folders, each of which is one bundle.
struct EditorAssetBundleConfig {
    std::string RootPath;               // their parent; a "*" stands for each of its sub-folders
    std::string NamingConvention = "*"; // "*" stands for the folder's name in lower case
};
/// The source folders of the game's art.
std::vector<EditorAssetBundleConfig> CreateEditorAssetBundleConfigs();

/// Paths of bundle source folders that are not packed yet. Not used by the app.
class EditorAssetBundlesPathProvider : public LocalAssetPathProvider {
public:
    /// If two folders have the same name, the later root wins.
    explicit EditorAssetBundlesPathProvider(const std::vector<EditorAssetBundleConfig>& configs);
    std::string GetPath(const std::string& assetId) const override;
};

} // namespace Korvane::Client
