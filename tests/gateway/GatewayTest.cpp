#include "tests/gateway/Gateway.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "common/data/Files.h"
#include "common/tasks/Waits.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/PlayerClients.h"
#include "gateway/clients/RewardClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/heroes/Combatant.h"
#include "model/player/Auth.h"
#include "model/player/PlayerProfile.h"
#include "model/rewards/BattlePass.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include <ranges>
#include <set>

namespace Korvane::Gateway {

TEST_F(Gateway, SignalsEachFailureBeforeRethrowing) {
    const auto levelUp = [this] { gateway->PlayerProfile().LevelUp(); };
    const auto fails = [this](const auto& call) {
        signals.clear();
        try {
            call();
        } catch (...) {
            return signals == std::vector{std::current_exception()}; // the same exception, once
        }
        return false;
    };
    status = 403;
    EXPECT_TRUE(fails(levelUp));
    EXPECT_THROW(levelUp(), ForbiddenException);
    EXPECT_TRUE(fails([this] { Await(gateway->PlayerProfile().LevelUpAsync()); }));
    replies["/player/profile/levelup"] = R"({"Rewards":7})";
    EXPECT_TRUE(fails(levelUp));
    EXPECT_THROW(levelUp(), FormatException);
    EXPECT_TRUE(fails([this] { http->SetAuthenticationHeader("Bearer", ""); }));
    EXPECT_FALSE(fails([this] { EXPECT_FALSE(http->IsHealthy()); })); // an error status is not a failure here
    ErrorHandlingHttpClient unreachable("http://127.0.0.1:1/", bus);
    EXPECT_TRUE(fails([&] { unreachable.IsHealthy(); }));
}

TEST_F(Gateway, DisablerSuppressesErrorSignals) {
    const auto signalled = [this] {
        signals.clear();
        EXPECT_THROW(gateway->PlayerProfile().SelectName("Ada"), ServerException);
        return signals.size();
    };
    status = 500;
    {
        const TemporaryErrorHandlingHttpClientSignalDisabler silence(*http);
        EXPECT_EQ(signalled(), 0u);
        {
            const TemporaryErrorHandlingHttpClientSignalDisabler another(*http);
        }
        EXPECT_EQ(signalled(), 1u);
    }
    EXPECT_EQ(signalled(), 1u);
}

TEST_F(Gateway, BackgroundFailureIsNotSignalledButOthersMeanwhileAre) {
    status = 500;
    const auto background = http->RunInBackground([this] {
        std::jthread([this] { EXPECT_THROW(gateway->PlayerProfile().LevelUp(), ServerException); }).join();
        EXPECT_EQ(signals.size(), 1u);
        return gateway->DailyQuests().GetStatus();
    });
    EXPECT_THROW(Await(background), ServerException);
    EXPECT_EQ(signals.size(), 1u);
    EXPECT_THROW(Await(gateway->DailyQuests().GetStatusAsync()), ServerException);
    EXPECT_EQ(signals.size(), 2u);
}

TEST_F(Gateway, SignalsConcurrentFailures) {
    status = 500;
    std::atomic<int> caught = 0;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([&] {
                for (int call = 0; call < 50; ++call) try {
                        gateway->PlayerCombatants().LevelUp(AsGuid(call));
                    } catch (const ServerException&) {
                        ++caught;
                    }
            });
    }
    EXPECT_EQ(caught, 200);
    EXPECT_EQ(signals.size(), 200u);
}

TEST_F(Gateway, SendsAsyncRequestsSerially) {
    LoopbackServer<> slow;
    std::atomic<int> running = 0;
    std::atomic<bool> overlapped = false;
    slow.Get(".*", [&](const httplib::Request&, httplib::Response& response) {
        if (++running > 1) overlapped = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        --running;
        response.status = 204;
    });
    slow.Start();
    ErrorHandlingHttpClient client(slow.Address() + "/", bus);
    const ApiGatewayClient asked(client, folder.path);
    Await(WhenAll({asked.PlayerTeam().GetAsync(), asked.PlayerCombatants().GetPlayerCombatantsAsync(),
                   asked.PlayerResources().GetPlayerResourcesAsync()}));
    EXPECT_FALSE(overlapped);
}

TEST_F(Gateway, FailingSubscriberKeepsTheOriginalException) {
    struct {
        void Fail(const HttpClientErrorSignal&) { throw InvalidOperationException("no dialog"); }
    } broken;
    bus.Subscribe<HttpClientErrorSignal>({broken, &decltype(broken)::Fail});
    status = 403;
    EXPECT_THROW(gateway->PlayerProfile().LevelUp(), ForbiddenException);
    EXPECT_THAT(log.Take(), testing::ElementsAre(testing::HasSubstr("no dialog")));
}

TEST_F(Gateway, ResolvesPathsAgainstTheBaseAddress) {
    ErrorHandlingHttpClient below(server.Address() + "/api/", bus);
    replies["/api/player/profile"] = "{}";
    PlayerProfileClient(below).GetPlayerProfile();
    EXPECT_TRUE(below.IsHealthy());
    EXPECT_EQ(TakeRequests(), "GET /api/player/profile, GET /health");
}

TEST_F(Gateway, SignsIn) {
    const AppEnv device{.BuildId = "b", .UtcOffsetInSeconds = 3600};
    replies["/auth"] = R"({"Bearer":"t","VantorRefreshToken":"r"})";
    EXPECT_EQ(Await(gateway->AuthAsync("access", device)).VantorRefreshToken, "r");
    EXPECT_EQ(TakeRequests(), "POST /auth " + ToJson(AuthRequest{"access", device}));
    EXPECT_THAT(ToJson(device), testing::Not(testing::HasSubstr("Definition")));
    gateway->PlayerResources().GetPlayerResources();
    EXPECT_EQ(authorization, "Bearer t");

    replies["/auth"] = "{}";
    EXPECT_THROW(gateway->Auth("access", device), ArgumentException);
}

/// A reply with every document that the client requires, followed by the given item.
static std::string ConfigsWith(const std::string& item) {
    std::string items;
    for (const std::string key : {"PlayerLevelingConfig", "PlayerResourcesConfig", "LevelingConfig", "StarRatingConfig",
                                  "AscensionConfig", "HybridCombatConfig"})
        items += R"({"Id":")" + key + R"(","Value":{"Unused":0}},)";
    return "[" + items + item + "]";
}

TEST_F(Gateway, StoresOnlyUsableConfigs) {
    const auto file = folder.path / "configs.json";
    const auto start = [&] { ApiGatewayClient(*http, folder.path).ConfigHandler().Get<PlayerTeamConfig>(); };
    const std::string unusable[] = {"[]", R"([{"Id":"LevelingConfig","Value":{"Unused":0}}])",
                                    ConfigsWith(R"({"Id":"LevelingConfig","Value":{}})"),
                                    ConfigsWith(R"({"Id":"PlayerLevelingConfig","Value":{"Levels":7}})"),
                                    ConfigsWith(R"({"Id":"PurchaseConfig","Value":{"PurchaseTables":7}})")};
    for (const auto& configs : unusable) {
        std::filesystem::remove(file);
        replies["/configs"] = configs;
        EXPECT_THROW(start(), FormatException) << configs;
        EXPECT_FALSE(exists(file)) << configs;

        ReplaceFile(file, configs); // as an older version would have stored it
        replies["/configs"] = ConfigsWith(R"({"Id":"Other"})");
        TakeRequests();
        EXPECT_NO_THROW(start()) << configs;
        EXPECT_EQ(TakeRequests(), "GET /configs") << configs;
    }
}

TEST_F(Gateway, AbsentRecordsAreBrokenReplies) {
    replies = {{"/player/resources", "[null]"},  {"/player/teams", "[null]"},
               {"/player/combatants", "[null]"}, {"/node/resolved", "[{},null]"},
               {"/player/profile", "null"},      {"/player/profile/levelup", R"({"AffectedResources":[null]})"}};
    EXPECT_THROW(gateway->PlayerResources().GetPlayerResources(), FormatException);
    EXPECT_THROW(gateway->PlayerTeam().Get(), FormatException);
    EXPECT_THROW(gateway->PlayerCombatants().GetPlayerCombatants(), FormatException);
    EXPECT_THROW(gateway->MapNode().GetAllResolved(), FormatException);
    EXPECT_THROW(gateway->PlayerProfile().GetPlayerProfile(), FormatException);
    EXPECT_THROW(gateway->PlayerProfile().LevelUp(), FormatException);
    EXPECT_EQ(signals.size(), replies.size());
}

TEST_F(Gateway, LoadsGameData) {
    replies = {{"/characters", R"([{"Id":"00000001-0000-0000-0000-000000000000","HeroAttributes":{}},
                                   {"Id":"00000002-0000-0000-0000-000000000000","NpcAttributes":{}}])"},
               {"/battle-pass", R"([{"Id":"feb","ValidFor":{"Year":2026,"Month":2}}])"},
               {"/configs", ConfigsWith(R"({"Id":"PlayerTeamConfig",
                                 "Value":{"DefaultCharacterIds":["00000002-0000-0000-0000-000000000000"]}})")}};
    const auto& data = gateway->Blueprints();
    data.Load();
    const auto asked = TakeRequests();
    std::multiset<std::string> requests; // they run in parallel
    for (const auto each : std::views::split(asked, std::string_view(", "))) requests.emplace(each.begin(), each.end());
    EXPECT_THAT(requests, testing::ElementsAre("GET /abilities", "GET /battle-pass", "GET /characters", "GET /dungeons",
                                               "GET /events", "GET /gachas", "GET /islands", "GET /loottables",
                                               "GET /merchants", "GET /node", "GET /requirements", "GET /resources"));

    EXPECT_EQ(GetAllHeroes(*data.CharacterRepository), std::vector{data.CharacterRepository->Get(AsGuid(1))});
    EXPECT_EQ(GetAllNpcs(*data.CharacterRepository), std::vector{data.CharacterRepository->Get(AsGuid(2))});
    EXPECT_EQ(data.BattlePassRepository->Get(DateTime(2026, 2, 28))->Id, "feb");
    EXPECT_EQ(data.BattlePassRepository->Get(DateTime(2026, 3, 1)), nullptr);
    EXPECT_EQ(gateway->ConfigHandler().Get<PlayerTeamConfig>()->DefaultCharacterIds, std::vector{AsGuid(2)});
}

TEST_F(Gateway, CreatesBattlesFromGameData) {
    replies = {{"/characters", R"([{"Id":"00000001-0000-0000-0000-000000000000","Name":"Ada"}])"},
               {"/dungeons", R"([{"Id":"cave","Waves":[{"Id":"00000003-0000-0000-0000-000000000000",
                                  "Enemies":[{"NpcId":"00000001-0000-0000-0000-000000000000","NpcLevel":1}]}]}])"},
               {"/configs", ConfigsWith(R"({"Id":"HybridCombatConfig",
                                 "Value":{"CardDrawSettings":{"BaseHandSize":2,"ExtraCardsPerHero":1}}})")},
               {"/player/teams/" + AsGuid(5).ToString() + "/combatants",
                R"([{"Id":"00000004-0000-0000-0000-000000000000",
                     "CharacterId":"00000001-0000-0000-0000-000000000000","Stats":{"Health":"9"}}])"}};
    const auto manager = gateway->Combat().CreateCombatManager();
    const auto battle = Await(manager->InitializeAsync({{.DungeonId = "cave"}, AsGuid(5), 1}));
    EXPECT_EQ(battle->Players.Combatants.at(0).Combatant->Id, AsGuid(4));
    EXPECT_EQ(gateway->Combat().HandSizeCalculator().Calculate(battle->Players), 3);
}

TEST_F(Gateway, FindsTheMerchantOfACurrency) {
    replies["/merchants"] = R"([{"Id":"a","CurrencyResourceId":"gold"}, {"Id":"b","CurrencyResourceId":"gold"},
                                {"Id":"c","CurrencyResourceId":"shells"}])";
    gateway->PlayerMerchant().GetByResourceId("shells");
    EXPECT_EQ(TakeRequests(), "GET /merchants, GET /player/merchant/c");
    for (const auto* currency : {"gold", "Shells"})
        EXPECT_THROW(gateway->PlayerMerchant().GetByResourceId(currency), InvalidOperationException);
    EXPECT_EQ(TakeRequests(), "");
    EXPECT_THAT(signals, testing::IsEmpty());
}

TEST_F(Gateway, CachesTheCatalogConfig) {
    status = 500;
    EXPECT_THROW(gateway->BattlePass().GetVantorProductId(), ServerException);
    status = 204;
    EXPECT_THROW(gateway->BattlePass().GetVantorProductId(), KeyNotFoundException);
    replies["/payments/catalog/config"] = R"({"ProductIds":{"BattlePass":"00000002-0000-0000-0000-000000000000"}})";
    EXPECT_EQ(gateway->BattlePass().GetVantorProductId(), AsGuid(2));
    TakeRequests();
    EXPECT_EQ(gateway->BattlePass().GetVantorProductId(), AsGuid(2));
    EXPECT_EQ(gateway->Payments().GetCatalogConfig(), gateway->Payments().GetCatalogConfig());
    EXPECT_EQ(TakeRequests(), "");
}

TEST_F(Gateway, RechargeCapUsesTheGivenPlayer) {
    replies["/resources"] = R"([{"Id":"energy","RechargeRate":1,"RechargeAmount":1,"DefaultCap":50}])";
    const auto energy = gateway->Blueprints().ResourceRepository->Get("energy");
    for (const int level : {7, 9}) {
        const auto balance = std::make_shared<PlayerResource>();
        balance->ResourceId = "energy";
        const PlayerProfile player{.Level = level};
        EXPECT_EQ(gateway->BalanceUpdater().GetCap(*energy, player), 50 + level);
        EXPECT_EQ(gateway->BalanceUpdater().Update(balance, player, DateTimeProvider::UtcNow())->Amount, 50 + level);
    }
}

} // namespace Korvane::Gateway
