/*
 * Registers the asset services with a container. InstallAssets is paired with one of the two
 * source functions, which bind the same two interfaces and differ in the path provider.
 */
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/assets/AssetPathProviders.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/bundles/AssetBundleService.h"
#include "client/foundation/bundles/StreamingAssetPathProvider.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "common/container/Container.h"

namespace Korvane::Client {

void InstallAssets(Container& container) {
    // One shared instance is needed: the reference counts live in the service, and a second would
    // count on its own.
    container.Bind<IAssetBundleService>().To<AssetBundleService>().AsSingle();
    container.Bind<QualitySettingsService>().AsSingle();
}

void InstallPackagedAssetSource(Container& container) {
    container.Bind<IAssetPathProvider>().To<StreamingAssetPathProvider>().AsSingle();
    container.Bind<IAssetsDownloader>().To<FakeAssetsDownloader>().AsSingle();
}

void InstallLocalAssetSource(Container& container) {
    container.Bind<IAssetPathProvider>().To<LocalAssetPathProvider>().AsSingle();
    container.Bind<IAssetsDownloader>().To<FakeAssetsDownloader>().AsSingle();
}

} // namespace Korvane::Client
