#pragma once
#include "client/foundation/bundles/IAssetBundleService.h"
#include <map>

namespace Korvane::Client {
class IAssetPathProvider;

class AssetBundleService : public IAssetBundleService {
public:
    explicit AssetBundleService(const IAssetPathProvider& pathProvider) : _pathProvider(pathProvider) {}

    std::shared_ptr<Bundle> LoadBundle(const std::string& bundleName, bool loadBundleDependencies) override;
    Task<std::shared_ptr<Bundle>> LoadBundleAsync(std::string bundleName, bool loadBundleDependencies) override;
    void UnloadBundle(const std::string& bundleName, bool unloadAllLoadedObjects) override;
    void UnloadAllBundles(bool unloadAllLoadedObjects) override;
    std::string GetBundlePath(const std::string& bundleId) const override;
    int GetReferenceCountOfBundle(const std::string& bundleId) const override;
    void PrintReferences() const override;

private:
    struct Record {
        std::shared_ptr<Bundle> bundle;                       // absent while it is not open
        std::optional<Task<std::shared_ptr<Bundle>>> opening; // the last asynchronous opening
        int references = 0;
        void Close(bool unloadAllLoadedObjects);
    };
    std::shared_ptr<Bundle> Open(const std::string& bundleName);
    /// Opens those that are not open, side by side.
    Task<> OpenAsync(std::vector<std::string> bundleNames);
    Task<std::shared_ptr<Bundle>> OpenNewAsync(std::string bundleName);
    void ReadManifests();
    /// The bundle itself comes first. A dependency listed by two manifests appears twice and is counted twice.
    std::vector<std::string> WithDependencies(const std::string& bundleName);

    const IAssetPathProvider& _pathProvider;
    std::map<std::string, Record> _bundles;
    std::optional<std::vector<std::shared_ptr<const BundleManifest>>> _mainManifests; // read at their first use
};

} // namespace Korvane::Client
