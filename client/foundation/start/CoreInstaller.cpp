/*
 * Builds the client's service container and sets the game going. StartGame keeps the container in
 * the current world and has InstallCore fill it, which binds the basic services first and then
 * runs the installers of the features. Once all of them are bound, it makes the non-lazy services,
 * collects those that tick, hooks them to the world's frame and fixed-step events, and at last
 * initializes the services, with the Bootstrapper among them to carry the start-up on.
 * RegisterClient stands apart from this: it takes no container and registers component types.
 */
#include "common/errors/Log.h"
#include "client/foundation/start/CoreInstaller.h"
#include "client/combat/Install.h"
#include "client/foundation/Register.h"
#include "client/foundation/bundles/AssetsInstaller.h"
#include "client/foundation/dialogs/GoodbyeMessage.h"
#include "client/foundation/dialogs/NetworkErrorSignalHandler.h"
#include "client/foundation/gates/Install.h"
#include "client/foundation/input/InputHandler.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/messages/TinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/scenes/SceneService.h"
#include "client/foundation/settings/ColorSettings.h"
#include "client/foundation/settings/SettingsDialogPresenter.h"
#include "client/foundation/start/AuthService.h"
#include "client/foundation/start/Bootstrapper.h"
#include "client/foundation/start/BootstrapperOverlay.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include "client/foundation/time/DateTimeService.h"
#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/time/NetworkSettings.h"
#include "client/foundation/ui/UiInstaller.h"
#include "client/heroes/Install.h"
#include "client/main/Install.h"
#include "client/main/scene/LoadingOverlay.h"
#include "client/main/scene/MainScene.h"
#include "client/map/Install.h"
#include "client/platform/Install.h"
#include "client/platform/VantorSettings.h"
#include "client/presentation/audio/Install.h"
#include "client/store/Install.h"
#include "client/tutorial/Install.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "gateway/ApiGatewayClient.h"

namespace Korvane::Client {
using Gateway::ApiGatewayClient;
using Gateway::ErrorHandlingHttpClient;

/// Each server has its own. Only that on this machine has another address in every run.
static std::filesystem::path GameDataFolder(const std::string& server) {
    // The scheme and the colon before the port are part of the match. Ports 5000 and 6000 on this
    // machine thus share the folder "local", while the same server reached by a host name gets a
    // folder of its own.
    const bool isLocal = server.starts_with("http://127.0.0.1:");
    return Folders::Data() / "GameData" / (isLocal ? "local" : EscapeUri(server));
}

static void InstallApiGateway(Container& container) {
    // The settings are asked for inside the factory, when the client is made, so this installer
    // doesn't depend on their being bound before it runs.
    container.Bind<ErrorHandlingHttpClient, IHttpClient>()
        .FromMethod([](Container& services) {
            const auto& address = services.Get<VantorSettings>().ServerAddress;
            Log::Instance().Info("Server address: " + address);
            return std::make_unique<ErrorHandlingHttpClient>(address, services.Get<ISignalBusAdapter>());
        })
        .AsSingle();
    // Shares the one IHttpClient bound above, so its requests go to the same server address that
    // its data folder is named after.
    container.Bind<ApiGatewayClient>()
        .FromMethod([](Container& services) {
            return std::make_unique<ApiGatewayClient>(services.Get<IHttpClient>(),
                                                      GameDataFolder(services.Get<VantorSettings>().ServerAddress));
        })
        .AsSingle();
    container.Bind<ExponentialBackoffCalculator>().AsSingle();
    container.Bind<AuthService>().AsSingle();
}

static void InstallCommons(Container& container) {
    container.Bind<PoolContainer>().FromMethod(OnNewObject<PoolContainer>("Pools")).AsSingle();
    container.Bind<IGameObjectPoolService>().To<GameObjectPoolService>().AsSingle();
    container.Bind<ITinyMessengerService>().To<TinyMessengerService>().AsSingle();
    // AsSingle makes one object stand behind all three interfaces: the handler that others ask for
    // is the one that StartGame initializes and ticks.
    container.Bind<IInputHandler, IInitializable, ITickable>().To<InputHandler>().AsSingle();
    container.Bind<ISceneService>().FromMethod(OnNewObject<SceneService>("SceneService")).NonLazy().AsSingle();
    container.Bind<const ColorSettings>().FromMethod([] { return ColorSettingsLoader().Load(); }).AsSingle();
    // Unlike the bindings around it, this takes the bus from the container at once. InstallCore
    // therefore has to bind SignalBus before it runs the installers.
    container.Get<SignalBus>().Declare<Gateway::HttpClientErrorSignal>();
    container.Bind<NetworkErrorSignalHandler, IInitializable, ITickable>().NonLazy().AsSingle();
}

static void InstallDateTimeService(Container& container) {
    container.Bind<const NetworkSettings>()
        .FromMethod([] { return Resources::Load<const NetworkSettings>("Settings/NetworkSettings"); })
        .AsSingle();
    container.Bind<IDateTimeService, IInitializable>().To<DateTimeService>().AsSingle();
}

static void InstallSettingsDialog(Container& container) { container.Bind<SettingsDialogPresenter>().AsSingle(); }
static void InstallGoodbyeMessage(Container& container) { container.Bind<GoodbyeMessageLoader>().AsSingle(); }

static void InstallInternetConnectionService(Container& container) {
    container.Bind<InternetConnectionService>().AsSingle();
}

void InstallCore(Container& container) {
    // Has to come before the installers below, as InstallCommons already gets the bus while it
    // installs.
    container.Bind<SignalBus, ISignalBusAdapter>().AsSingle();
    container.Bind<GlobalStateService>().AsSingle();
    // The adapter is made from a reference to this very container, so the container must stay at
    // its address for as long as the factory can run.
    container.Bind<IDiContainerAdapter>().FromMethod([&container] { return DiContainerAdapter(container); }).AsSingle();
    container.Use<ILog>(Log::Instance());
    // Whoever asks gets an overlay of its own. The Bootstrapper holds its one by shared pointer,
    // which keeps the overlay's subscriptions alive.
    container.Bind<BootstrapperOverlay>().AsTransient();
    // Bound only under the interface, so it can't be asked for as a Bootstrapper. The last loop of
    // StartGame finds it among the IInitializable services and starts it.
    container.Bind<IInitializable>().To<Bootstrapper>().AsSingle();

    // Services of one type, such as those that tick, get their turns in this order.
    for (const auto install : {InstallAnalytics,
                               InstallApiGateway,
                               InstallVantor,
                               InstallAssets,
                               InstallPayment,
                               InstallCommons,
                               InstallUi,
                               InstallAudio,
                               InstallTimekeeper,
                               InstallPlayerProfile,
                               InstallCombat,
                               InstallLabyrinth,
                               InstallIslands,
                               InstallCharacters,
                               InstallDungeons,
                               InstallFeatureGates,
                               InstallGachas,
                               InstallLootTables,
                               InstallMerchants,
                               InstallPurchases,
                               InstallResources,
                               InstallResourceRecharger,
                               InstallDateTimeService,
                               InstallLeaderboards,
                               InstallEvents,
                               InstallDungeonStoryDialogs,
                               InstallDailyQuests,
                               InstallSettingsDialog,
                               InstallTutorial,
                               InstallInternetConnectionService,
                               InstallBattlePass,
                               InstallGoodbyeMessage})
        install(container);
}

void RegisterClient() {
    RegisterFoundation();
    RegisterPlatform();
    RegisterAudio();
    RegisterCombat();
    RegisterMap();
    RegisterTutorial();
    ComponentTypes::Add<LoadingOverlay>();
    ComponentTypes::Add<MainScene>();
}

// ---- the running game

namespace {
// The order of the members matters twice. They are destroyed from the last to the first, so the
// subscriptions end before the lists they walk through, and the container goes last. StartGame
// also unpacks them by position.
struct Services {
    Container container;
    std::vector<std::shared_ptr<ITickable>> ticking;
    std::vector<std::shared_ptr<IFixedTickable>> fixedTicking;
    Subscription ticks, fixedTicks;
};
} // namespace

void StartGame() {
    auto& world = World::Get();
    // These names refer to the members inside the world's part and aren't copies. The handlers
    // below capture the lists by reference and rely on that part to outlive the subscriptions.
    auto& [container, ticking, fixedTicking, ticks, fixedTicks] = world.Part<Services>();
    InstallCore(container);
    container.Publish();
    // Comes after all the installers, so that a non-lazy service can need one that is bound
    // further down the list than itself.
    container.MakeNonLazy();
    // Both lists are filled once, before the first tick. A service bound later than this gets no
    // turns.
    ticking = container.GetAll<ITickable>();
    fixedTicking = container.GetAll<IFixedTickable>();
    ticks = world.Ticked.Subscribe([&ticking] {
        // The guard is around the single call and not around the loop, so that a failing service
        // doesn't cost those after it their turn in this frame.
        for (const auto& service : ticking) Guard("a service", [&] { service->Tick(); });
    });
    fixedTicks = world.FixedStepped.Subscribe([&fixedTicking] {
        for (const auto& service : fixedTicking) Guard("a service", [&] { service->FixedTick(); });
    });
    // Comes last, so that a service finds the others bound and the ticks connected when it starts.
    // The Bootstrapper only launches its task here, and the loop doesn't wait for that to end.
    for (const auto& service : container.GetAll<IInitializable>()) service->Initialize();
}

} // namespace Korvane::Client
