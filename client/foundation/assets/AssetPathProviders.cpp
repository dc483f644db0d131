#include "client/foundation/assets/AssetPathProviders.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/log/ILog.h"
#include "common/checks/Checks.h"
#include "engine/device/Folders.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/replace.hpp>
#include <ranges>

namespace Korvane::Client {

static std::string Find(const FileMap& map, const std::string& assetId) {
    const auto found = map.find(assetId);
    return found == map.end() ? "" : found->second;
}

static std::vector<std::string> PathsIn(const FileMap& map) {
    const auto paths = std::views::values(map);
    return {paths.begin(), paths.end()};
}

// ---- downloaded

std::string VantorAssetPathProvider::GetPath(const std::string& assetId) const {
    auto path = Find(_downloader.DownloadedAssets(), VerifyNotEmpty(assetId, "assetId"));
    if (path.empty()) Log::Instance().Error("Bundle not downloaded or found " + assetId);
    return path;
}

bool VantorAssetPathProvider::Has(const std::string& assetId) const {
    return !Find(_downloader.DownloadedAssets(), assetId).empty();
}

std::vector<std::string> VantorAssetPathProvider::GetAllPaths() const {
    return PathsIn(_downloader.DownloadedAssets());
}

// ---- on this machine

std::filesystem::path LocalAssetPathProvider::DefaultFolder() {
    return absolute(Engine::Folders::Packaged() / ".." / "AssetBundles").lexically_normal();
}

LocalAssetPathProvider::LocalAssetPathProvider()
    : LocalAssetPathProvider(
          FileMapper{.PassthroughFolderNames = {"Data/", "iOS/", "Android/"}}.GenerateMap(DefaultFolder())) {}

std::string LocalAssetPathProvider::GetPath(const std::string& assetId) const {
    auto path = Find(_assetsMap, VerifyNotEmpty(assetId, "assetId"));
    if (path.empty()) Log::Instance().Error("Asset path for asset " + assetId + " not found!");
    return path;
}

std::vector<std::string> LocalAssetPathProvider::GetAllPaths() const { return PathsIn(_assetsMap); }

// ---- not packed yet

std::vector<EditorAssetBundleConfig> CreateEditorAssetBundleConfigs() {
    const auto art = (Engine::Folders::Packaged() / "Content").generic_string();
    return {{art + "/Art/Characters", "*3d"},       {art + "/Art/Characters/*/2D", "*2d"},
            {art + "/Art/Merchants", "*_merchant"}, {art + "/Art/Campaigns"},
            {art + "/Art/Gachas", "*_gacha"},       {art + "/Art/Labyrinth"},
            {art + "/Art/Chests", "*_chest"},       {art + "/UI/Bundles"}};
}

static FileMap MapBundles(const std::vector<EditorAssetBundleConfig>& configs) {
    FileMap map;
    for (const auto& [root, naming] : configs) {
        const auto star = std::min(root.find('*'), root.size());
        const std::filesystem::path base = root.substr(0, star);
        if (!is_directory(base)) continue;
        for (const auto& folder : std::filesystem::directory_iterator(base)) {
            const auto path = folder.path().string() + root.substr(std::min(star + 1, root.size()));
            const auto name = boost::to_lower_copy(folder.path().filename().string());
            if (std::filesystem::is_directory(path)) map[boost::replace_first_copy(naming, "*", name)] = path;
        }
    }
    return map;
}

EditorAssetBundlesPathProvider::EditorAssetBundlesPathProvider(const std::vector<EditorAssetBundleConfig>& configs)
    : LocalAssetPathProvider(MapBundles(configs)) {}

std::string EditorAssetBundlesPathProvider::GetPath(const std::string& assetId) const {
    auto path = Find(_assetsMap, assetId);
    if (path.empty()) Log::Instance().Warning("Dictionary path with key " + assetId + " not found");
    return path;
}

} // namespace Korvane::Client
