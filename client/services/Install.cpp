/*
 * Wires the client's services into a dependency container: interfaces to the classes that
 * implement them, some classes under their own type, and a few objects to factory functions.
 * `InstallServices` declares the signals first and then runs one helper per area before it adds
 * the remaining bindings. The factory lambdas fetch what they need from the container only when
 * they run, so the gateway client and the clock must be available by then. `RegisterServices`
 * works without a container and adds to the static `AssetTypes`.
 */
#include "client/services/Install.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/time/IDateTimeService.h"
#include "client/services/analytics/HeroAnalytics.h"
#include "client/services/analytics/LevelStateAnalytics.h"
#include "client/services/analytics/PlayerProfileEventFactory.h"
#include "client/services/analytics/ResourceAnalytics.h"
#include "client/services/battlepass/BattlePassService.h"
#include "client/services/dungeons/DungeonService.h"
#include "client/services/exchange/PurchaseService.h"
#include "client/services/gacha/GachaService.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/gates/ForceFlushCacheGate.h"
#include "client/services/islands/IslandService.h"
#include "client/services/loot/LootTableService.h"
#include "client/services/nodes/MapNodeResolvedRepository.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/nodes/NodePlayableVerifierAdapter.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/profile/PlayerProfileRepositoryAdapter.h"
#include "client/services/profile/PlayerProfileService.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/services/resources/EnergyNotificationScheduler.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/resources/ResourceFacade.h"
#include "client/services/resources/ResourceRechargerService.h"
#include "client/services/roster/CharacterService.h"
#include "client/services/roster/TeamService.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/services/time/ITimekeeperAdapter.h"
#include "client/services/tutorial/FtueService.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/ComponentServices.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Types.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"
#include "model/map/Unlocking.h"

namespace Korvane::Client {
using Engine::AssetTypes;
using Engine::Resources;
using Gateway::ApiGatewayClient;

static void InstallPlayer(Container& container) {
    container.Bind<IPlayerProfileService>().To<PlayerProfileService>().AsSingle();
    container.Bind<IPlayerProfileRepository>().To<PlayerProfileRepositoryAdapter>().AsSingle();
    container.Bind<ICharacterService>().To<CharacterService>().AsSingle();
    container.Bind<TeamService>().AsSingle();
    container.Bind<PlayerResourceService>().AsSingle();
    container.Bind<IResourceFacade>().To<ResourceFacade>().AsSingle();
    // One binding carries both types, so the recharger that others resolve by class is the same
    // one that is reached as an `ITickable`.
    container.Bind<ResourceRechargerService, ITickable>().AsSingle();
}

static void InstallMap(Container& container) {
    container.Bind<IMapNodeResolvedRepository, IResolvedNodes>().To<MapNodeResolvedRepository>().AsSingle();
    // The island repository belongs to the gateway's blueprints, so the lambda returns a reference
    // to it instead of building one. The explicit return type matters: without it the lambda would
    // return by value. The blueprints must hold a repository when the lambda runs, as the pointer
    // is dereferenced.
    container.Bind<const IReadOnlyIslandRepository>()
        .FromMethod([](Container& c) -> const IReadOnlyIslandRepository& {
            return *c.Get<ApiGatewayClient>().Blueprints().IslandRepository;
        })
        .AsSingle();
    container.Bind<const IReadOnlyMapNodeRepository>()
        .FromMethod([](Container& c) -> const IReadOnlyMapNodeRepository& {
            return *c.Get<ApiGatewayClient>().Blueprints().MapNodeRepository;
        })
        .AsSingle();
    container.Bind<NodePlayableVerifier>().AsSingle();
    container.Bind<NodePlayableVerifierAdapter>().AsSingle();
    container.Bind<IIslandService>().To<IslandService>().AsSingle();
    container.Bind<MapNodeService>().AsSingle();
    container.Bind<UnlockCalculator>()
        .FromMethod([](Container& c) {
            // The calculator gets a function instead of a fixed time, so each call of that
            // function reads the clock anew. It captures the date-time service by reference, so
            // that service has to outlive the calculator.
            return std::make_shared<UnlockCalculator>(
                [&clock = c.Get<IDateTimeService>()] { return clock.CurrentUtcTime(); });
        })
        .AsSingle();
    container.Bind<UnlockRequirementsDispatcher>().AsSingle();
    container.Bind<DungeonService>().AsSingle();
}

static void InstallTrade(Container& container) {
    container.Bind<IPaymentService>().To<PaymentService>().AsSingle();
    container.Bind<PurchaseService>().AsSingle();
    container.Bind<GachaService>().AsSingle();
    container.Bind<LootTableService>().AsSingle();
    container.Bind<BattlePassService>().AsSingle();
}

static void InstallFeatureGates(Container& container) {
    // The gates are an asset loaded by path, so moving the asset means changing this string too.
    container.Bind<FeatureGateRepository>()
        .FromMethod([] { return Resources::Load<FeatureGateRepository>("Settings/FeatureGateSettings"); })
        .AsSingle();
    container.Bind<FeatureGateService>().AsSingle();
    container.Bind<ForceFlushCacheGate>().AsSingle();
}

static void InstallAnalyticsEvents(Container& container) {
    container.Bind<IPlayerProfileEventFactory>().To<PlayerProfileEventFactory>().AsSingle();
    container.Bind<IHeroAnalytics>().To<HeroAnalytics>().AsSingle();
    container.Bind<ILevelStateAnalytics>().To<LevelStateAnalytics>().AsSingle();
    container.Bind<IResourceAnalytics>().To<ResourceAnalytics>().AsSingle();
    // Bound only as an `IInitializable`, since its work starts in `Initialize`, where it
    // subscribes to `PlayerResourceChangedSignal`. Nothing can request it by its class through
    // this binding.
    container.Bind<IInitializable>().To<PlayerResourceAnalyticsHandler>().AsSingle();
}

static void DeclareSignals(SignalBus& signals) {
    signals.Declare<PlayerResourceChangedSignal>();
    signals.Declare<ResourceCapChangedSignal>();
    signals.Declare<ResourceTimeUntilRechargeChangedSignal>();
    signals.Declare<DailyQuestEndDaySignal>();
    signals.Declare<DailyQuestClaimedQuestSignal>();
    signals.Declare<DailyQuestTooltipSignal>();
    signals.Declare<DailyQuestClosedSignal>();
    signals.Declare<DailyQuestUpdateSignal>();
    signals.Declare<BattlePassClosedSignal>();
    signals.Declare<ShopClosedSignal>();
}

void InstallServices(Container& container) {
    // The bus must already be bound, as it is resolved at once. Declaring comes before the
    // bindings so that a handler built from them, such as `PlayerResourceAnalyticsHandler`,
    // subscribes to a type the bus already knows.
    DeclareSignals(container.Get<SignalBus>());
    InstallPlayer(container);
    InstallMap(container);
    InstallTrade(container);
    InstallFeatureGates(container);
    InstallAnalyticsEvents(container);
    container.Bind<DailyQuestService>().AsSingle();
    container.Bind<FtueService>().AsSingle();
    // `NonLazy` has the timekeeper created up front instead of at the first request. It comes from
    // a template, so the name must match that template.
    container.Bind<Timekeeper>().FromMethod(Engine::FromTemplate<Timekeeper>("Timekeeper")).NonLazy().AsSingle();
    container.Bind<ITimekeeperAdapter>().To<TimekeeperAdapter>().AsSingle();
}

void InstallEnergyNotifications(Container& container) { container.Bind<EnergyNotificationScheduler>().AsSingle(); }

void RegisterServices() {
    // `InstallFeatureGates` loads an asset of this type, so this registration and that binding
    // belong together.
    AssetTypes::Add<FeatureGateRepository>();
    AssetTypes::Add<FtueSteps>();
    AssetTypes::Add<FtueCharacter>();
    AssetTypes::Add<FtueAbility>();
    AssetTypes::Add<FtueCard>();
}

} // namespace Korvane::Client
