#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/bundles/AssetBundleService.h"
#include "client/foundation/bundles/StreamingAssetPathProvider.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "common/container/Container.h"

namespace Korvane::Client {

void InstallAssets(Container& container) {
    container.Bind<IAssetPathProvider>().To<StreamingAssetPathProvider>().AsSingle();
    container.Bind<IAssetBundleService>().To<AssetBundleService>().AsSingle();
    container.Bind<IAssetsDownloader>().To<FakeAssetsDownloader>().AsSingle();
    container.Bind<QualitySettingsService>().AsSingle();
}

} // namespace Korvane::Client
