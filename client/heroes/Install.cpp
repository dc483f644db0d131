#include "client/heroes/Install.h"
#include "client/heroes/analytics/HeroAnalytics.h"
#include "client/heroes/analytics/PlayerProfileEventFactory.h"
#include "client/heroes/analytics/ResourceAnalytics.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/heroes/loot/LootTableService.h"
#include "client/heroes/profile/PlayerNameChangeDialog.h"
#include "client/heroes/profile/PlayerProfileRepositoryAdapter.h"
#include "client/heroes/profile/PlayerProfileService.h"
#include "client/heroes/resources/EnergyNotificationScheduler.h"
#include "client/heroes/resources/PlayerResourceService.h"
#include "client/heroes/resources/ResourceFacade.h"
#include "client/heroes/resources/ResourceRechargerService.h"
#include "client/heroes/roster/CharacterService.h"
#include "client/heroes/roster/TeamService.h"
#include "client/heroes/screen/HeroScreensInstaller.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallPlayerProfile(Container& container) {
    container.Bind<IPlayerProfileService>().To<PlayerProfileService>().AsSingle();
    container.Bind<IPlayerProfileRepository>().To<PlayerProfileRepositoryAdapter>().AsSingle();
}

void InstallResources(Container& container) {
    container.Bind<PlayerResourceService>().AsSingle();
    container.Bind<IResourceFacade>().To<ResourceFacade>().AsSingle();
    container.Get<SignalBus>().Declare<PlayerResourceChangedSignal>();
}

void InstallResourceRecharger(Container& container) {
    container.Get<SignalBus>().Declare<ResourceCapChangedSignal>();
    container.Get<SignalBus>().Declare<ResourceTimeUntilRechargeChangedSignal>();
    container.Bind<ResourceRechargerService, ITickable>().AsSingle();
}

void InstallCharacters(Container& container) {
    container.Bind<ICharacterService>().To<CharacterService>().AsSingle();
    container.Bind<TeamService>().AsSingle();
    container.Bind<IHeroCollectionListItemAssetLoader>().To<HeroCollectionListItemAssetLoader>().AsSingle();
}

void InstallLootTables(Container& container) { container.Bind<LootTableService>().AsSingle(); }

void InstallHeroAnalytics(Container& container) {
    container.Bind<IPlayerProfileEventFactory>().To<PlayerProfileEventFactory>().AsSingle();
    container.Bind<IHeroAnalytics>().To<HeroAnalytics>().AsSingle();
    container.Bind<IResourceAnalytics>().To<ResourceAnalytics>().AsSingle();
    container.Bind<IInitializable>().To<PlayerResourceAnalyticsHandler>().AsSingle();
}

void InstallEnergyNotifications(Container& container) { container.Bind<EnergyNotificationScheduler>().AsSingle(); }

static void RegisterHeroCards() {
    AssetTypes::Add<HeroCollectionListItemAssets>();
    AssetTypes::Add<MainSceneListItemPoolInitializer>();
    ComponentTypes::Add<HeroIconView>();
    ComponentTypes::Add<HeroCollectionListItem>();
    ComponentTypes::Add<HeroCollectionList>();
}

void RegisterHeroes() {
    RegisterHeroPanels();
    RegisterHeroCards();
    RegisterHeroScreens();
    Engine::ComponentTypes::Add<PlayerNameChangeDialog>();
}

} // namespace Korvane::Client
