#include "client/start/CoreInstaller.h"
#include "client/combat/Install.h"
#include "client/foundation/Install.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/heroes/Install.h"
#include "client/main/Install.h"
#include "client/map/Install.h"
#include "client/platform/Install.h"
#include "client/platform/VantorSettings.h"
#include "client/presentation/Install.h"
#include "client/services/Install.h"
#include "client/start/AuthService.h"
#include "client/start/Bootstrapper.h"
#include "client/start/BootstrapperOverlay.h"
#include "client/start/InitialLoadingScreen.h"
#include "client/store/Install.h"
#include "client/tutorial/Install.h"
#include "client/widgets/Install.h"
#include "common/data/Files.h"
#include "common/errors/Log.h"
#include "common/events/SignalBus.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/DiContainerAdapter.h"
#include "engine/assets/Types.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {
using Gateway::ApiGatewayClient;
using Gateway::ErrorHandlingHttpClient;

static void InstallApiGateway(Container& container) {
    container.Bind<ErrorHandlingHttpClient, IHttpClient>()
        .FromMethod([](Container& services) {
            const auto& address = services.Get<VantorSettings>().ServerAddress;
            Log::Instance().Info("Server address: " + address);
            return std::make_unique<ErrorHandlingHttpClient>(address, services.Get<ISignalBusAdapter>());
        })
        .AsSingle();
    container.Bind<ApiGatewayClient>()
        .FromMethod([](Container& services) {
            return std::make_unique<ApiGatewayClient>(services.Get<IHttpClient>(), Folders::Data() / "GameData");
        })
        .AsSingle();
    container.Bind<ExponentialBackoffCalculator>().AsSingle();
    container.Bind<AuthService>().AsSingle();
}

void InstallCore(Container& container) {
    container.Bind<SignalBus, ISignalBusAdapter>().AsSingle();
    container.Bind<GlobalStateService>().AsSingle();
    container.Bind<IDiContainerAdapter>().FromMethod([&container] { return DiContainerAdapter(container); }).AsSingle();
    container.Bind<ILog>().FromMethod(DefaultLogFactory::Create).AsSingle();
    container.Bind<BootstrapperOverlay>().AsTransient();
    container.Bind<IInitializable>().To<Bootstrapper>().AsSingle();

    // Services bound to the same type, such as ITickable, run in this order.
    static constexpr void (*Installers[])(Container&) = {
        InstallPlatform, InstallServices, InstallApiGateway, InstallPresentation, InstallFoundation, InstallWidgets,
        InstallCombat,   InstallMap,      InstallHeroes,     InstallStore,        InstallMain,       InstallTutorial,
    };
    for (const auto install : Installers) install(container);
}

void RegisterClient() {
    RegisterFoundation();
    RegisterPlatform();
    RegisterServices();
    RegisterWidgets();
    RegisterPresentation();
    RegisterCombat();
    RegisterHeroes();
    RegisterMain();
    RegisterMap();
    RegisterStore();
    RegisterTutorial();
    ComponentTypes::Add<InitialLoadingScreen>();
}

// ---- the running game

namespace {
struct Services {
    Container container;
    std::vector<std::shared_ptr<ITickable>> tickables;
    std::vector<std::shared_ptr<IFixedTickable>> fixedTickables;
    Subscription ticks, fixedTicks;
};
} // namespace

void StartGame() {
    Screen::Get().SetMinimumAspectRatio(MinimumAspectRatio);
    RemoveUnfinishedFiles(Folders::Data());
    auto& world = World::Get();
    auto& [container, tickables, fixedTickables, ticks, fixedTicks] = world.Singleton<Services>();
    InstallCore(container);
    container.SetAsGlobal();
    container.MakeNonLazy();
    tickables = container.GetAll<ITickable>();
    fixedTickables = container.GetAll<IFixedTickable>();
    ticks = world.Ticked.Subscribe([&tickables] {
        for (const auto& service : tickables) CatchAndLog("a service", [&] { service->Tick(); });
    });
    fixedTicks = world.FixedStepped.Subscribe([&fixedTickables] {
        for (const auto& service : fixedTickables) CatchAndLog("a service", [&] { service->FixedTick(); });
    });
    for (const auto& service : container.GetAll<IInitializable>()) service->Initialize();
}

} // namespace Korvane::Client
