#include "client/heroes/Install.h"
#include "client/heroes/loot/LootTableService.h"
#include "client/heroes/profile/PlayerProfileRepositoryAdapter.h"
#include "client/heroes/profile/PlayerProfileService.h"
#include "client/heroes/resources/PlayerResourceService.h"
#include "client/heroes/resources/ResourceFacade.h"
#include "client/heroes/resources/ResourceRechargerService.h"
#include "client/heroes/roster/CharacterService.h"
#include "client/heroes/roster/TeamService.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"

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
}

void InstallLootTables(Container& container) { container.Bind<LootTableService>().AsSingle(); }

} // namespace Korvane::Client
