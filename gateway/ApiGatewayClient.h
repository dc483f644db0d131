#pragma once
#include "gateway/clients/GatewayClient.h"
#include <filesystem>

namespace Common {
class IReadOnlyConfigHandler;
}
namespace Korvane::Model {
struct AppEnv;
struct AuthResponse;
} // namespace Korvane::Model
namespace Korvane::Combat {
class CombatStateFactory;
}

namespace Korvane::Gateway {
class BalanceUpdaterClient;
class BattlePassClient;
class ClassicCombatClient;
class DailyGiftsClient;
class DailyQuestsClient;
class EventLeaderboardClient;
class GachaClient;
class HybridCombatClient;
class LootTableClient;
class MapNodeClient;
class NewUserGiftClient;
class PaymentsClient;
class PlayerCombatantsClient;
class PlayerMerchantClient;
class PlayerProfileClient;
class PlayerResourcesClient;
class PlayerTeamClient;
class PurchaseClient;
struct BlueprintClients;

/// Facade of the gateway: a typed client for each area, and the game data. Returned references live as long as it does.
class ApiGatewayClient : GatewayClient {
public:
    /// Sends no request. The folder caches the game data between runs.
    ApiGatewayClient(IHttpClient& httpClient, const std::filesystem::path& folder);
    ~ApiGatewayClient();

    /// Signs in with the platform's access token; later requests carry the gateway's bearer token. Throws a
    /// ForbiddenException when the gateway no longer accepts this version of the app.
    AuthResponse Auth(const std::string& accessToken, const AppEnv& appEnv) const;
    ASYNC_FORMS(Auth)

    /// Loads all game data that is not loaded yet. Later lookups are served from memory. Data in which a reference
    /// leads nowhere is used, but not kept for the next run.
    void LoadGameData() const;
    ASYNC_FORMS(LoadGameData)
    /// Deletes the cache files, so that the next run downloads all game data again.
    void DropCachedGameData() const;
    const BlueprintClients& Blueprints() const;
    const IReadOnlyConfigHandler& ConfigHandler() const;

    const PlayerProfileClient& PlayerProfile() const;
    const PlayerResourcesClient& PlayerResources() const;
    const PlayerCombatantsClient& PlayerCombatants() const;
    const PlayerTeamClient& PlayerTeam() const;

    const PlayerMerchantClient& PlayerMerchant() const;
    const PurchaseClient& Purchase() const;
    const GachaClient& Gacha() const;
    const LootTableClient& LootTable() const;
    const PaymentsClient& Payments() const;
    const BalanceUpdaterClient& BalanceUpdater() const;

    const DailyGiftsClient& DailyGifts() const;
    const NewUserGiftClient& NewUserGift() const;
    const DailyQuestsClient& DailyQuests() const;
    const BattlePassClient& BattlePass() const;

    const MapNodeClient& MapNode() const;
    const EventLeaderboardClient& EventLeaderboard() const;
    const HybridCombatClient& Combat() const;
    const ClassicCombatClient& ClassicCombat() const;
    Combat::CombatStateFactory& CombatStateFactory() const;

private:
    struct Clients;
    const std::unique_ptr<Clients> _clients;
};

} // namespace Korvane::Gateway
