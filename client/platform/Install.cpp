#include "client/platform/Install.h"
#include "client/foundation/assets/AssetPathProviders.h"
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/device/DeviceServices.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/adapters/BillingAdapter.h"
#include "client/platform/analytics/AnalyticsAdapter.h"
#include "client/platform/analytics/AnalyticsEventScheduler.h"
#include "client/platform/analytics/PlayerProfileEvent.h"
#include "client/platform/analytics/SessionAnalytics.h"
#include "client/platform/assets/VantorAssetsDownloader.h"
#include "client/platform/notifications/GameNotificationsManager.h"
#include "client/platform/notifications/INotificationCenter.h"
#include "client/platform/notifications/LocalNotificationService.h"
#include "common/container/Container.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterPlatform() {
    Engine::AssetTypes::Add<VantorSettings>();
    Engine::ComponentTypes::Add<GameNotificationsManager>();
}

static void InstallVantor(Container& container) {
    container.Bind<VantorSettings>().FromMethod([] { return VantorSettingsLoader().Load(); }).AsSingle();
    container.Bind<IVantorService>().To<VantorService>().AsSingle();
    container.Bind<IBillingAdapter>().To<BillingAdapter>().AsSingle();
}

/// The path provider and the downloader for the `AssetSource` of the settings.
static void InstallAssetSource(Container& container) {
    switch (VantorSettingsLoader().Load()->AssetSource) {
    case AssetSource::Packaged:
        return InstallPackagedAssetSource(container);
    case AssetSource::Local:
        return InstallLocalAssetSource(container);
    case AssetSource::Remote:
        container.Bind<IAssetPathProvider>().To<VantorAssetPathProvider>().AsSingle();
        container.Bind<IAssetsDownloader>().To<VantorAssetsDownloader>().AsSingle();
    }
}

static void InstallAnalytics(Container& container) {
    container.Bind<IMetricsProvider, ITickable>().To<MetricsProvider>().AsSingle();
    container.Bind<ISystemInfoAdapter>().To<SystemInfoAdapter>().AsSingle();
    container.Bind<IAnalyticsAdapter>().To<AnalyticsAdapter>().AsSingle();
    container.Bind<ISocialSdkAdapter>().To<NullSocialSdkAdapter>().AsSingle();
    container.Bind<IAnalyticsController>().To<VantorAnalyticsController>().AsSingle();
    container.Bind<IAnalyticsController>().To<SocialAnalyticsController>().AsSingle();
    container.Bind<AnalyticsEventScheduler, ITickable>().To<AnalyticsEventScheduler>().AsSingle();

    container.Bind<ISessionAnalytics>().To<SessionAnalytics>().AsSingle();
    container.Bind<SessionAnalyticsController>().AsSingle();
}

void InstallPlatform(Container& container) {
    InstallAnalytics(container);
    InstallVantor(container);
    InstallAssetSource(container);
}

void InstallNotifications(Container& container) {
    container.Bind<INotificationCenter>().To<NullNotificationCenter>().AsSingle();
    container.Bind<ILocalNotificationService>().To<LocalNotificationService>().AsSingle();
}

} // namespace Korvane::Client
