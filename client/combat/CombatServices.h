#pragma once

namespace Common {
class ISignalBusAdapter;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
class ErrorHandlingHttpClient;
} // namespace Korvane::Gateway

namespace Korvane::Client {
class CombatService;
class DungeonService;
class EnvironmentLoader;
class FtueService;
class ICharacterService;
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

/// What a battle needs of the game around it.
struct CombatServices {
    Common::ISignalBusAdapter& SignalBus;
    Gateway::ApiGatewayClient& Gateway;
    Gateway::ErrorHandlingHttpClient& HttpClient;
    Client::CombatService& CombatService;
    Client::DungeonService& DungeonService;
    Client::EnvironmentLoader& EnvironmentLoader;
    Client::FtueService& FtueService;
    ICharacterService& CharacterService;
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
