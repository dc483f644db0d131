#include "gateway/ApiGatewayClient.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "common/data/BlueprintRepository.h"
#include "common/data/ConfigHandler.h"
#include "gateway/BlueprintClients.h"
#include "gateway/RequiredConfigs.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/PlayerClients.h"
#include "gateway/clients/RewardClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/player/Auth.h"

namespace Korvane::Gateway {

struct ApiGatewayClient::Clients {
    IHttpClient& http;
    std::filesystem::path folder;

    BlueprintClients blueprints{http, folder};
    BlueprintClientRepository<ConfigItem, std::string> configs{"configs", http, folder, VerifyConfigs};
    ReadOnlyConfigHandler configHandler{configs};

    PlayerProfileClient playerProfile{http};
    PlayerResourcesClient playerResources{http};
    PlayerCombatantsClient playerCombatants{http};
    PlayerTeamClient playerTeam{http};

    PlayerMerchantClient playerMerchant{http, *blueprints.MerchantRepository};
    PurchaseClient purchase{http};
    GachaClient gacha{http};
    LootTableClient lootTable{http};
    PaymentsClient payments{http};
    BalanceUpdaterClient balanceUpdater{*blueprints.ResourceRepository};

    DailyGiftsClient dailyGifts{http};
    NewUserGiftClient newUserGift{http};
    DailyQuestsClient dailyQuests{http, configHandler};
    BattlePassClient battlePass{http, payments};

    MapNodeClient mapNode{http};
    EventLeaderboardClient eventLeaderboard{http};
    Combat::CombatStateFactory combatStateFactory{playerTeam, *blueprints.DungeonRepository,
                                                  *blueprints.CharacterRepository, *blueprints.AbilityRepository};
    Combat::Hybrid::CombatControllerFactory combatControllerFactory{configHandler};
    HybridCombatClient combat{http, combatStateFactory, combatControllerFactory};
    ClassicCombatClient classicCombat{http};
};

ApiGatewayClient::ApiGatewayClient(IHttpClient& httpClient, const std::filesystem::path& folder)
    : GatewayClient(httpClient), _clients(new Clients{httpClient, folder}) {}
ApiGatewayClient::~ApiGatewayClient() = default;

AuthResponse ApiGatewayClient::Auth(const std::string& accessToken, const AppEnv& appEnv) const {
    auto reply = _http.Post<AuthResponse>("auth", AuthRequest{accessToken, appEnv});
    _http.SetAuthenticationHeader("Bearer", reply.Bearer);
    return reply;
}

void ApiGatewayClient::LoadGameData() const {
    _clients->configs.GetAll(); // first, so that an unreachable gateway fails only one request
    _clients->blueprints.Load();
    if (!_clients->blueprints.IsComplete()) DropCachedGameData(); // later runs would ask only for newer items
}

void ApiGatewayClient::DropCachedGameData() const { std::filesystem::remove_all(_clients->folder); }

const BlueprintClients& ApiGatewayClient::Blueprints() const { return _clients->blueprints; }
const IReadOnlyConfigHandler& ApiGatewayClient::ConfigHandler() const { return _clients->configHandler; }

const PlayerProfileClient& ApiGatewayClient::PlayerProfile() const { return _clients->playerProfile; }
const PlayerResourcesClient& ApiGatewayClient::PlayerResources() const { return _clients->playerResources; }
const PlayerCombatantsClient& ApiGatewayClient::PlayerCombatants() const { return _clients->playerCombatants; }
const PlayerTeamClient& ApiGatewayClient::PlayerTeam() const { return _clients->playerTeam; }

const PlayerMerchantClient& ApiGatewayClient::PlayerMerchant() const { return _clients->playerMerchant; }
const PurchaseClient& ApiGatewayClient::Purchase() const { return _clients->purchase; }
const GachaClient& ApiGatewayClient::Gacha() const { return _clients->gacha; }
const LootTableClient& ApiGatewayClient::LootTable() const { return _clients->lootTable; }
const PaymentsClient& ApiGatewayClient::Payments() const { return _clients->payments; }
const BalanceUpdaterClient& ApiGatewayClient::BalanceUpdater() const { return _clients->balanceUpdater; }

const DailyGiftsClient& ApiGatewayClient::DailyGifts() const { return _clients->dailyGifts; }
const NewUserGiftClient& ApiGatewayClient::NewUserGift() const { return _clients->newUserGift; }
const DailyQuestsClient& ApiGatewayClient::DailyQuests() const { return _clients->dailyQuests; }
const BattlePassClient& ApiGatewayClient::BattlePass() const { return _clients->battlePass; }

const MapNodeClient& ApiGatewayClient::MapNode() const { return _clients->mapNode; }
const EventLeaderboardClient& ApiGatewayClient::EventLeaderboard() const { return _clients->eventLeaderboard; }
const HybridCombatClient& ApiGatewayClient::Combat() const { return _clients->combat; }
const ClassicCombatClient& ApiGatewayClient::ClassicCombat() const { return _clients->classicCombat; }
Combat::CombatStateFactory& ApiGatewayClient::CombatStateFactory() const { return _clients->combatStateFactory; }

} // namespace Korvane::Gateway
