#pragma once
#include "client/foundation/bundles/IAssetBundleService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

/// Instantiates the template of a view from a bundle. The caller owns the instance.
///
/// An empty id throws an ArgumentException, a missing template a NullReferenceException.
template <class T> class AssetBundleAssetLoader : public CoroutineOwner {
public:
    ~AssetBundleAssetLoader() override { EndCoroutines(); }

    /// Without a parent, the instance is a root object of the active scene.
    T& Load(const std::string& assetBundleId, const Ref<SceneObject>& parent = {}, bool worldPositionStays = false) {
        const auto bundle = ValidateAssetBundleId(VerifyNotEmpty(assetBundleId, "assetBundleId"));
        return Instantiate(_assetBundleService.GetAssetFromBundle<T>(bundle, _assetId, true), bundle, parent,
                           worldPositionStays);
    }
    /// Is cancelled if the loader is destroyed first.
    Task<Ref<T>> LoadAsync(std::string assetBundleId, Ref<SceneObject> parent = {}, bool worldPositionStays = false) {
        const auto bundle = ValidateAssetBundleId(VerifyNotEmpty(assetBundleId, "assetBundleId"));
        const auto original = co_await _assetBundleService.GetAssetFromBundleAsync<T>(bundle, _assetId, true);
        co_return Instantiate(original, bundle, parent, worldPositionStays);
    }

protected:
    explicit AssetBundleAssetLoader(std::string assetId) : _assetId(std::move(assetId)) {}
    /// The name of the bundle for an id.
    virtual std::string ValidateAssetBundleId(const std::string& assetBundleId) const = 0;
    virtual void InitializeInstance(T&) const {}

    IAssetBundleService& _assetBundleService = ServiceLocator<IAssetBundleService>::Service();

private:
    T& Instantiate(const Template<T>& original, const std::string& bundle, const Ref<SceneObject>& parent,
                   bool worldPositionStays) const {
        if (!original) throw NullReferenceException("The bundle " + bundle + " has no " + _assetId + ".");
        T& instance = Copy(*original, parent, worldPositionStays);
        InitializeInstance(instance);
        return instance;
    }

    const std::string _assetId;
};

} // namespace Korvane::Client
