#include "client/map/Install.h"
#include "client/map/dungeon_info/DungeonInfoInstaller.h"
#include "client/map/dungeons/DungeonService.h"
#include "client/map/islands/IslandService.h"
#include "client/map/labyrinth/Install.h"
#include "client/map/nodes/MapNodeResolvedRepository.h"
#include "client/map/nodes/MapNodeService.h"
#include "client/map/nodes/NodePlayableVerifierAdapter.h"
#include "client/map/preparation/Register.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "engine/assets/Types.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/BlueprintClients.h"

namespace Korvane::Client {
using Gateway::ApiGatewayClient;

void InstallIslands(Container& container) {
    container.Bind<IMapNodeResolvedRepository, IResolvedNodes>().To<MapNodeResolvedRepository>().AsSingle();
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
}

void InstallDungeons(Container& container) {
    container.Bind<UnlockCalculator>().AsSingle();
    container.Bind<UnlockRequirementsDispatcher>().AsSingle();
    container.Bind<DungeonService>().AsSingle();
}

void InstallDungeonStoryDialogs(Container& container) { container.Bind<DungeonStoryDialogService>().AsSingle(); }

void RegisterMap() {
    RegisterLabyrinth();
    AssetTypes::Add<DungeonStoryDialog>();
    ComponentTypes::Add<DungeonStoryDialogPopup>();
    RegisterDungeonInfo();
    RegisterBattlePreparation();
}

} // namespace Korvane::Client
