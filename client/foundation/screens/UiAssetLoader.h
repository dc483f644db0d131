/*
 * Fetches assets from the bundle that belongs to a UI id. The id is turned into the bundle's name,
 * and the request is passed on to the bundle service, either for an immediate or for an
 * asynchronous result.
 */
#pragma once
#include "client/foundation/bundles/IAssetBundleService.h"

namespace Korvane::Client {
enum class UiId;

/// Assets that belong to one screen: its bundle is called "ui_shopscreen".
class UiAssetLoader : public Service {
public:
    explicit UiAssetLoader(IAssetBundleService& assetBundles) : _assetBundles(assetBundles) {}

    static std::string GetBundleId(UiId id);
    template <class T> auto GetAssetFromBundle(UiId id, const std::string& assetId, bool loadBundleDependencies) const {
        return _assetBundles.GetAssetFromBundle<T>(GetBundleId(id), assetId, loadBundleDependencies);
    }
    template <class T> auto GetAssetFromBundleAsync(UiId id, std::string assetId, bool loadBundleDependencies) const {
        return _assetBundles.GetAssetFromBundleAsync<T>(GetBundleId(id), std::move(assetId), loadBundleDependencies);
    }

private:
    // Only a reference, so the service must outlive this loader.
    IAssetBundleService& _assetBundles;
};

} // namespace Korvane::Client
