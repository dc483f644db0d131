#pragma once
#include "common/checks/Checks.h"
#include "common/tasks/Waits.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/reading/Preloading.h"

namespace Korvane::Client {
using namespace Engine;

/// Opens bundles and loads assets from them. Bundles are reference-counted: call `UnloadBundle` once for each load.
///
/// Empty names throw an ArgumentException. An asset that the bundle lacks is returned as null.
class IAssetBundleService : public Service {
public:
    virtual ~IAssetBundleService() = default;

    /// Absent when there is no such bundle. Throws for a damaged archive.
    virtual std::shared_ptr<Bundle> LoadBundle(const std::string& bundleName, bool loadBundleDependencies) = 0;
    /// Reads and parses it and its dependencies on workers. Throws a NullReferenceException when there is no such
    /// bundle.
    virtual Task<std::shared_ptr<Bundle>> LoadBundleAsync(std::string bundleName, bool loadBundleDependencies) = 0;

    /// An asset as `std::shared_ptr<T>`, an object or component as `Template<T>`.
    template <class T>
    auto GetAssetFromBundle(const std::string& bundleName, const std::string& assetName, bool loadBundleDependencies) {
        Verify(assetName, bundleName);
        const auto bundle = LoadBundle(bundleName, loadBundleDependencies);
        return bundle ? bundle->Load<T>(assetName) : decltype(bundle->Load<T>(assetName))();
    }
    /// The asset with that name, and those in the folder of that name.
    template <class T>
    std::vector<std::shared_ptr<T>> GetAssetFromBundleWithSubAssets(const std::string& bundleName,
                                                                    const std::string& assetName,
                                                                    bool loadBundleDependencies) {
        Verify(assetName, bundleName);
        const auto bundle = LoadBundle(bundleName, loadBundleDependencies);
        return bundle ? bundle->LoadWithSubAssets<T>(assetName) : std::vector<std::shared_ptr<T>>();
    }
    template <class T>
    auto GetAssetFromBundleAsync(std::string bundleName, std::string assetName, bool loadBundleDependencies)
        -> Task<decltype(std::declval<Bundle>().Load<T>(assetName))> {
        Verify(assetName, bundleName);
        const auto bundle = co_await LoadBundleAsync(bundleName, loadBundleDependencies);
        while (!HasLoadingTime()) co_await NextFrame();
        co_return bundle->template Load<T>(assetName);
    }

    /// Assets loaded from it stay usable unless `unloadAllLoadedObjects` is set.
    virtual void UnloadBundle(const std::string& bundleName, bool unloadAllLoadedObjects) = 0;
    virtual void UnloadAllBundles(bool unloadAllLoadedObjects) = 0;

    virtual std::string GetBundlePath(const std::string& bundleId) const = 0;
    virtual int GetReferenceCountOfBundle(const std::string& bundleId) const = 0;
    /// Logs the reference counts, largest first.
    virtual void PrintReferences() const = 0;

private:
    static void Verify(const std::string& assetName, const std::string& bundleName) {
        VerifyNotEmpty(assetName, "assetName");
        VerifyNotEmpty(bundleName, "bundleName");
    }
};

} // namespace Korvane::Client
