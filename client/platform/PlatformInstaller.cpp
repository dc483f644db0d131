#include "client/platform/PlatformInstaller.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/platform/VantorService.h"
#include "client/platform/VantorSettings.h"
#include "client/platform/adapters/BillingAdapter.h"
#include "common/container/Container.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void RegisterPlatform() { Engine::AssetTypes::Add<VantorSettings>(); }

void InstallVantor(Container& container) {
    container.Bind<VantorSettings>().FromMethod([] { return VantorSettingsLoader().Load(); }).AsSingle();
    container.Bind<IVantorService>().To<VantorService>().AsSingle();
    container.Bind<IBillingAdapter>().To<BillingAdapter>().AsSingle();
}

} // namespace Korvane::Client
