#pragma once

namespace Common {
class ISignalBusAdapter;
}
namespace Engine {
class IDiContainerAdapter;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
class CharacterViewLoader;
class CombatService;
class DungeonService;
class EnvironmentLoader;
class FtueService;
class ICharacterService;
class IGameObjectPoolService;
class ILevelStateAnalytics;
class IResourceFacade;
class ISceneService;
class ITimekeeperAdapter;
class ITinyMessengerService;
class IUiService;
class IVantorService;
class MapNodeService;
class QualitySettingsService;
struct GlobalStateService;

/// The services that a battle depends on.
struct CombatServices {
    Common::ISignalBusAdapter& SignalBus;
    Engine::IDiContainerAdapter& DiContainer;
    Gateway::ApiGatewayClient& Gateway;
    Gateway::ErrorHandlingHttpClient& HttpClient;
    Client::CharacterViewLoader& CharacterViewLoader;
    Client::CombatService& CombatService;
    Client::DungeonService& DungeonService;
    Client::EnvironmentLoader& EnvironmentLoader;
    Client::FtueService& FtueService;
    ICharacterService& CharacterService;
    IGameObjectPoolService& GameObjectPoolService;
    ILevelStateAnalytics& LevelAnalytics;
    IResourceFacade& ResourceFacade;
    ISceneService& SceneService;
    ITimekeeperAdapter& Timekeeper;
    ITinyMessengerService& Messenger;
    IUiService& UiService;
    IVantorService& VantorService;
    Client::MapNodeService& MapNodeService;
    Client::QualitySettingsService& QualitySettingsService;
    GlobalStateService& GlobalState;
};

} // namespace Korvane::Client
