#include "combat_engine/recording/CombatResult.h"
#include "common/data/Files.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/ChatClient.h"
#include "gateway/clients/DebugClient.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/RewardClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/events/Event.h"
#include "model/heroes/Combatant.h"
#include "model/player/ChatMessage.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"
#include <gtest/gtest.h>

namespace Korvane::Sandbox {

/// Whether `expected` is a subset of the reply, ignoring array order. An empty array matches only an empty array.
static bool ContainsJson(const json::value& reply, const json::value& expected) {
    if (const auto* members = expected.if_object())
        return reply.is_object() && std::ranges::all_of(*members, [&](const auto& member) {
                   const auto* value = reply.get_object().if_contains(member.key());
                   return value && ContainsJson(*value, member.value());
               });
    if (const auto* elements = expected.if_array())
        return reply.is_array() && (!elements->empty() || reply.get_array().empty()) &&
               std::ranges::all_of(*elements, [&](const auto& element) {
                   return std::ranges::any_of(reply.get_array(),
                                              [&](const auto& given) { return ContainsJson(given, element); });
               });
    if (expected.is_number()) return reply.is_number() && reply.to_number<double>() == expected.to_number<double>();
    return reply == expected;
}

/// All balances anywhere in a reply, as in "currency_soft 420, item_xp_potion 8".
static std::string Balances(const json::value& reply) {
    std::string balances;
    const auto add = [&](const std::string& text) {
        balances += (balances.empty() || text.empty() ? "" : ", ") + text;
    };
    if (const auto* elements = reply.if_array()) {
        for (const auto& element : *elements) add(Balances(element));
    } else if (const auto* members = reply.if_object()) {
        if (members->contains("ResourceId") && members->contains("Amount"))
            return std::string(members->at("ResourceId").as_string()) + " " + json::serialize(members->at("Amount"));
        for (const auto& member : *members) add(Balances(member.value()));
    }
    return balances;
}

#define CALL(operation, ...) #operation, [&] { return ToJson(operation(__VA_ARGS__)); }

class Requests : public MainThread {};

TEST_F(Requests, EachEndpointReturnsItsResult) {
    clock.Advance(std::chrono::days(2) + std::chrono::hours(10)); // a Tuesday
    LocalGateway gateway{{.seed = 1,
                          .player = NewPlayer()
                                        .Level(5)
                                        .Finished("meadow_02")
                                        .Has("currency_soft", 10'000)
                                        .Has("currency_hard", 1'000)
                                        .Has("collectable_player_xp", 500)
                                        .Has("token_bram", 20)
                                        .Has("token_drubb", 20)
                                        .Has("ascension_color_blue", 5)
                                        .Has("ascension_race_human", 5)
                                        .Has("ascension_role_tank", 5)
                                        .Has("ascension_catalyst", 5)}};
    Session session(gateway);
    const auto& client = session.client;
    const Gateway::ChatClient chat(session.http);
    const Gateway::DebugClient debug(session.http);
    const auto& [profile, heroes, teams, nodes, battles, classic] =
        std::tie(client.PlayerProfile(), client.PlayerCombatants(), client.PlayerTeam(), client.MapNode(),
                 client.Combat(), client.ClassicCombat());
    const auto& [merchants, loot, payments] = std::tie(client.PlayerMerchant(), client.LootTable(), client.Payments());
    const auto& [gifts, quests, pass] = std::tie(client.DailyGifts(), client.DailyQuests(), client.BattlePass());

    const auto player = profile.GetPlayerProfile()->Id, team = teams.Get().front()->Id, rival = AsGuid("rival:50");
    const auto bram = heroes.GetPlayerCombatants().at(0)->Id, fenna = heroes.GetPlayerCombatants().at(1)->Id;
    const std::vector<Guid> players{player, AsGuid("nobody"), rival}, newTeam{fenna, Guid(), bram};
    const auto socks = client.Blueprints().EventInstanceRepository->GetAll().front()->Id;
    const auto item = merchants.Get("wicker").Items.front()->Id;
    const auto sunbeads = session.Buy("Pinch of Sunbeads");
    const PlayerResource balance{.ResourceId = "currency_soft", .Amount = 7};
    const std::vector<std::string> won{"meadow_04"};
    const Combat::CombatContext meadow{{.DungeonId = "meadow_03"}, team}, sockTide{{.DungeonId = "socks_01"}, team};

    const struct {
        const char* name;
        std::function<std::string()> call;
        const char* reply; // ' stands for "
        const char* balances = "";
    } calls[] = {
        {CALL(profile.GetPlayerProfile), "{'Level':5,'AvatarId':'Bram'}"},
        {CALL(profile.LevelUp), "{'Profile':{'Level':6},'Rewards':[{'ResourceId':'currency_hard','Quantity':5}]}",
         "currency_soft 10220, currency_hard 1005, energy_campaign 69"},
        {CALL(profile.SelectName, " Ada "), "{'Name':'Ada','Level':6}"},
        {CALL(profile.GetPlayerProfile, rival), "{'Level':2}"},
        {CALL(profile.GetPlayerProfiles, players), "[{'Name':'Ada'},{'Level':2}]"},
        {CALL(client.PlayerResources().GetPlayerResources), "[{'ResourceId':'score_socks','Amount':0}]"},

        {CALL(heroes.LevelUp, bram),
         "{'Combatant':{'Level':2,'Power':'218','Stats':{'Health':'1035','Attack':'69','Spirit':'46','Speed':'85'}}}",
         "currency_soft 10140, item_xp_potion 8"},
        {CALL(heroes.StarUp, bram), "{'Combatant':{'Stars':2,'Stats':{'Health':'1139'}}}", "token_bram 5"},
        {CALL(heroes.Ascend, bram), "{'Combatant':{'AscensionTier':2,'Stats':{'Shield':'200'}}}",
         "ascension_color_blue 1, ascension_race_human 2, ascension_role_tank 2, ascension_catalyst 4"},
        {CALL(heroes.Unlock, AsGuid("Drubb")), "{'Combatant':{'Level':1,'Stars':1}}", "token_drubb 0"},
        {CALL(heroes.GetPlayerCombatants), "[{'Level':2,'Stars':2,'AscensionTier':2}]"},
        {CALL(teams.SetCombatants, team, newTeam), "{'CombatantIds':['00000000-0000-0000-0000-000000000000']}"},
        {CALL(teams.SetLeader, team, bram), "{}"},
        {CALL(teams.Get), "[{}]"},
        {CALL(teams.Get, team), "{}"},
        {CALL(teams.GetCombatants, team), "[{'Level':2},{'Level':1}]"},

        {CALL(battles.Resolve, session.Play(battles.Start(meadow))),
         "{'DungeonId':'meadow_03','Rating':3,'RatingDelta':3,'Loot':{'Rewards':["
         "{'ResourceId':'currency_soft','Quantity':130},{'ResourceId':'collectable_player_xp','Quantity':23}],"
         "'AffectedResources':[{'ResourceId':'energy_campaign','Amount':63}]}}"},
        {CALL(classic.Resolve, session.PlayClassic(classic.Start(sockTide))), "{'DungeonId':'socks_01','Rating':3}"},
        {CALL(battles.QuickCombat, "meadow_02", 2),
         "{'NumberOfTimes':2,'Rating':6,'RatingDelta':0,'Loot':{'Rewards':[{'ResourceId':'currency_soft','Quantity':"
         "150}],"
         "'AffectedResources':[{'ResourceId':'energy_campaign','Amount':45}]}}"},
        {CALL(battles.GetMultiplayerStatus, meadow), "{'LeaderboardId':'multiplayerLeaderboard:None:meadow_03'}"},

        {CALL(nodes.GetAllResolved), "[{'MapNodeId':'meadow_02'},{'MapNodeId':'meadow_03','Rating':3}]"},
        {CALL(nodes.GetAllDailyCounts), "{'meadow_02':2,'meadow_03':1,'socks_01':1}"},
        {CALL(nodes.ResetDailyLimit, "meadow_02"), "{}", "currency_hard 990"},
        {CALL(nodes.GetDailyCount, "meadow_02"), "0"},
        {CALL(nodes.GetDailyResetCount, "meadow_02"), "1"},
        {CALL(nodes.GetAllDailyResetCounts), "{'meadow_02':1}"},

        {CALL(merchants.Purchase, "wicker", item), "{'Merchant':{'Items':[{'Consumed':true}]}}"},
        {CALL(merchants.Refresh, "wicker"), "{'Merchant':{'Level':2}}", "currency_hard 980"},
        {CALL(merchants.GetByResourceId, "currency_soft"), "{'MerchantId':'wicker'}"},
        {CALL(client.Purchase().Purchase, "currency_hard", "energy_campaign"), "{'PurchaseCount':1}",
         "currency_hard 960, energy_campaign 95"},
        {CALL(client.Purchase().GetCurrentCount, "currency_hard", "energy_campaign"), "{'PurchaseCount':1}"},
        {CALL(client.Gacha().Purchase, "drawer"), "{'LootTableId':'loot_drawer'}"},
        {CALL(loot.GetClaimedItems, "loot_meadow_02"), "[{'LootTableItemId':'first_currency_hard'}]"},
        {CALL(loot.GetAllClaimedItems), "[{'LootTableId':'loot_meadow_03'}]"},
        {CALL(payments.GetCatalog), "{'Products':[{'TimesPurchased':1,'PurchaseCap':0},{'PurchaseCap':1}]}"},
        {CALL(payments.Consume, sunbeads), "[{}]", "currency_hard 1040"},
        {CALL(payments.Consume, sunbeads), "[{'Amount':1040}]"}, // granted once

        {CALL(gifts.Claim, 0), "{'Index':0,'Loot':{'Rewards':[{'ResourceId':'energy_campaign','Quantity':10}]}}",
         "energy_campaign 105"},
        {CALL(gifts.GetAllClaimed), "{'0':{'Utc':'2026-03-03T10:00:00Z'}}"},
        {CALL(client.NewUserGift().Claimed), "{'Day':0}"},
        {CALL(quests.GetStatus), "{'CampaignDungeonCompleted':3,'HeroLeveledUp':1,'EventDungeonCompleted':1,"
                                 "'PurchaseFromMerchant':1,'GachaClaimed':1,'DailyGiftsClaimed':1,"
                                 "'QuickCombatCompleted':2,'OtherQuestsCompleted':5}"},
        {CALL(quests.Claim, "HeroLeveledUp"), "{'Rewards':[{'ResourceId':'currency_soft','Quantity':100}]}"},
        {CALL(quests.GetClaimed), "['HeroLeveledUp']"},

        {CALL(pass.GetScore), "12"},
        {CALL(pass.OwnsBattlePass), "false"},
        {CALL(pass.GetAllClaimed, false), "[]"},

        {CALL(nodes.GlobalLeaderboard.GetCurrentPlayer), "{'Rank':44,'Score':12}"},
        {CALL(nodes.GlobalLeaderboard.GetContestants, 0, 2), "[{'Rank':1},{'Rank':2}]"},
        {CALL(nodes.GlobalLeaderboard.GetContestant, rival), "{'Score':0}"},
        {CALL(nodes.GlobalLeaderboard.GetContestantCount), "51"},
        {CALL(client.EventLeaderboard().GetCurrentPlayer, socks), "{'Rank':49,'Score':20}"},
        {CALL(client.EventLeaderboard().GetContestants, socks, 48, 5), "[{'Rank':49,'Score':20},{'Rank':51}]"},
        {CALL(client.EventLeaderboard().GetContestant, socks, rival), "{'Rank':51}"},
        {CALL(client.EventLeaderboard().GetContestantCount, socks), "51"},
        {CALL(client.EventLeaderboard().ClaimRewards, socks), "[]"},
        {CALL(battles.Leaderboards.GetContestants, meadow, 0, 9), "[{'Rank':1}]"},
        {CALL(battles.Leaderboards.GetContestant, meadow, player), "{'Rank':1}"},
        {CALL(battles.Leaderboards.GetCurrentPlayer, meadow), "{'Rank':1}"},
        {CALL(battles.Leaderboards.GetContestantCount, meadow), "1"},

        {CALL(chat.CreateChannel, "kitchen", "The Kitchen"), "true"},
        {CALL(chat.JoinChannel, "kitchen", player), "true"},
        {CALL(chat.SendMessage, "kitchen", player, " 12"), "true"},
        {CALL(chat.SendMessage, "cellar", player, "Soup?"), "false"},
        {CALL(chat.ReceiveMessage, "kitchen", 5), "[{'Message':' 12'}]"},
        {CALL(debug.CreateResource, balance), "{'Amount':7}"},
        {CALL(debug.UpdateResource, balance), "{'Amount':7}"},
        {CALL(debug.PlayDungeons, won), "{}"},
    };
    for (const auto& [name, call, reply, balances] : calls) {
        std::string expected = reply;
        std::ranges::replace(expected, '\'', '"');
        const auto given = json::parse(call());
        EXPECT_TRUE(ContainsJson(given, json::parse(expected))) << name << " gave " << given;
        if (*balances) EXPECT_EQ(Balances(given), balances) << name;
    }
}

TEST_F(Requests, GameDataIsFilteredByCreatedAfter) {
    const LocalGateway gateway;
    Session session(gateway);
    for (const std::string resource :
         {"abilities", "characters", "islands", "node", "dungeons", "requirements", "loottables", "resources", "gachas",
          "merchants", "events", "events/instances", "battle-pass", "configs"}) {
        EXPECT_THAT(session.Send("GET " + resource), testing::StartsWith("200 [{\"Id\":")) << resource;
        EXPECT_EQ(session.Send("GET " + resource + "?createdAfter=2026-03-01T00%3A00%3A00Z"), "200 []") << resource;
        EXPECT_EQ(session.Send("GET " + resource + "?createdAfter=0001-01-01"), session.Send("GET " + resource));
    }
}

TEST_F(Requests, OpenGatesAndChests) {
    const TempFolder temp;
    const auto& folder = temp.path;
    ReplaceFile(folder / "node.json", R"([
        { "Id": "gate", "Type": "Gate", "IslandId": "meadow", "AdjacentMapNodeIds": ["meadow_01", "chest"] },
        { "Id": "chest", "Type": "Chest", "IslandId": "meadow", "AdjacentMapNodeIds": ["gate"] },
        { "Id": "meadow_01", "IslandId": "meadow", "AdjacentMapNodeIds": ["meadow_02", "gate"] }])");
    ReplaceFile(folder / "loottables.json",
                R"({ "Id": "loot_chest", "Items": [{ "Amount": [7], "Always": ["currency_hard"] }] })");
    const LocalGateway gateway{{.extraData = {folder}, .player = NewPlayer().Finished("meadow_01")}};
    const Session session(gateway);
    const auto& nodes = session.client.MapNode();
    const auto gate = AsGuid("gate"), chest = AsGuid("chest");
    EXPECT_THROW(nodes.LootChest(chest), ForbiddenException);
    EXPECT_THAT(nodes.UnlockGate(gate), testing::IsEmpty());
    EXPECT_THAT(nodes.LootChest(chest).Rewards, testing::ElementsAre(ResourceQuantity{"currency_hard", 7}));
    EXPECT_THROW(nodes.LootChest(chest), ForbiddenException);
}

TEST_F(Requests, MerchantSellsSixDifferentThingsOnce) {
    LocalGateway gateway{{.seed = 2, .player = NewPlayer().Has("currency_soft", 100'000)}};
    const Session session(gateway);
    const auto& merchants = session.client.PlayerMerchant();
    std::set<std::string> things;
    for (const auto& item : merchants.Get("wicker").Items) {
        things.insert(item->ResourceQuantity.ResourceId);
        merchants.Purchase("wicker", item->Id);
        EXPECT_THROW(merchants.Purchase("wicker", item->Id), ForbiddenException);
    }
    EXPECT_EQ(things.size(), 6);
}

/// Forbidden and invalid requests, in order. The successful ones between them set up later rejections.
TEST_F(Requests, InvalidOnesAreRejectedWithAReason) {
    const Guid nobody = AsGuid("nobody");
    struct Request {
        std::string request;
        const char *reply, *body = ""; // ' stands for "
    };
    const struct {
        NewPlayer player;
        std::vector<Request> requests;
    } players[] = {
        {NewPlayer(),
         {{"POST auth", "400 AccessToken is missing.", "{}"},
          {"POST auth", "400 AppEnv is missing.", "{'AccessToken':'a'}"},
          {"POST auth", "400 Invalid UTC offset.", "{'AccessToken':'a','AppEnv':{'UtcOffsetInSeconds':99999}}"},
          {"GET nowhere", "404 Path 'nowhere' not found."},
          {"GET player/profile/levelup", "403 Not enough experience yet."},
          {"POST player/profile/name", "403 Please choose another name.", "'  A\\u0007bc  '"},
          {"POST player/profile/name", "403 Please choose another name.", "'Eleventy-seven Ed'"},
          {"POST player/profile/name", "403 Please choose another name.", "'\u3000\u3000\u3000'"},
          {"GET player/profile/{nobody}", "404 Player '{nobody}' not found."},
          {"GET player/combatants/{bram}/levelup", "403 This hero can't grow further yet."},
          {"GET player/combatants/{bram}/starup", "400 Not enough Bram Ladle Token."},
          {"GET player/combatants/{bram}/ascend", "400 Not enough Blue Yarn."},
          {"GET player/combatants/{nobody}/ascend", "404 Hero '{nobody}' not found."},
          {"GET player/combatants/bram/ascend", "400 Malformed request."},
          {"GET characters/{Bram}/unlock", "403 You know this hero already."},
          {"GET characters/{Drubb}/unlock", "400 Not enough Drubb Netley Token."},
          {"GET characters/{Dust Bunny}/unlock", "404 Hero '{Dust Bunny}' not found."},
          {"POST player/teams/{team}/combatants", "400 combatantIds is not valid.", "[]"},
          {"POST player/teams/{team}/combatants", "400 combatantIds is not valid.", "['{bram}','{bram}']"},
          {"POST player/teams/{team}/combatants", "404 Hero '{nobody}' not found.", "['{nobody}']"},
          {"POST player/teams/{team}/leader/{nobody}", "404 Hero '{nobody}' not found."},
          {"GET player/teams/{nobody}", "404 Team '{nobody}' not found."},

          {"POST combat/start", "404 Dungeon '' not found.", "{}"},
          {"POST combat/start", "404 Team '{nobody}' not found.",
           "{'DungeonId':'meadow_01','PlayerTeamId':'{nobody}'}"},
          {"POST combat/start", "403 This place is still locked.", "{'DungeonId':'meadow_02','PlayerTeamId':'{team}'}"},
          {"POST combat/start", "403 This event is over.", "{'DungeonId':'socks_01','PlayerTeamId':'{team}'}"},
          {"POST combat/resolve", "400 Unknown battle.", "{}"},
          {"POST combat/quick/dungeon/meadow_01", "403 Win three stars first."},

          {"GET gachas/trunk/purchase", "403 This one is still locked."},
          {"GET gachas/drawer/purchase", "400 Not enough Buttons."},
          {"GET gachas/attic/purchase", "404 Gacha 'attic' not found."},
          {"GET player/merchant/wicker/purchase/{nobody}", "404 Item '{nobody}' not found."},
          {"GET purchase/currency_hard/using/currency_soft", "404 Exchange"},
          {"POST payments/consume/{nobody}", "404 Purchase '{nobody}' not found."},

          {"GET gifts/daily/1/claim", "403 Previous gift not yet claimed."},
          {"GET gifts/daily/0/claim", "200"},
          {"GET gifts/daily/0/claim", "403 Gift already claimed."},
          {"GET gifts/daily/1/claim", "403 Gift cannot be claimed too soon after previous gift."},
          {"GET gifts/daily/5/claim", "404 Gift '5' not found."},
          {"GET gifts/new-user/claim", "403 There are no such gifts."},
          {"GET quests/daily/HeroLeveledUp/claim", "403 Not finished yet."},
          {"GET quests/daily/Sleep/claim", "404 Quest 'Sleep' not found."},
          {"GET battle-pass/rewards/free/0/claim", "403 Not enough stars yet."},
          {"GET battle-pass/rewards/free/20/claim", "404 Tier '20' not found."},
          {"GET battle-pass/rewards/paid/0/claim", "404 Track 'paid' not found."},

          {"GET node/moon/daily/count", "404 Node 'moon' not found."},
          {"POST node/chest/{nobody}/loot", "404 Chest '{nobody}' not found."},
          {"POST event/leaderboard/me", "404 Event run '{nobody}' not found.", "'{nobody}'"},
          {"POST leaderboards/leaderboard/me", "404 Leaderboard 'lb' not found.", "'lb'"},
          {"POST leaderboards/leaderboard/contestant/{nobody}", "404 Contestant '{nobody}' not found.",
           "'lb_global_stars'"}}},

        {NewPlayer()
             .Level(2)
             .Finished("meadow_02")
             .Finished("socks_01")
             .Has("energy_campaign", 30)
             .Has("currency_hard", 300),
         {{"POST combat/quick/dungeon/meadow_01?numberOfTimes=6", "403 No plays left today."},
          {"POST combat/quick/dungeon/meadow_01?numberOfTimes=5", "200"},
          {"POST combat/quick/dungeon/meadow_02", "400 Not enough Breakfast."},
          {"POST combat/quick/dungeon/socks_01", "403 This event is over."},
          {"POST combat/start", "400 Not enough Breakfast.", "{'DungeonId':'meadow_02','PlayerTeamId':'{team}'}"},
          {"POST combat/start", "403 No plays left today.", "{'DungeonId':'meadow_01','PlayerTeamId':'{team}'}"},
          {"POST node/meadow_01/daily/reset", "200"},
          {"POST node/meadow_01/daily/reset", "200"},
          {"POST node/meadow_01/daily/reset", "200"},
          {"POST node/meadow_01/daily/reset", "403 That's enough for today."},
          {"GET player/combatants/{bram}/levelup", "200"},
          {"GET quests/daily/HeroLeveledUp/claim?date=2026-02-28", "403 Too late for that day."},
          {"GET quests/daily/HeroLeveledUp/claim", "200"},
          {"GET quests/daily/HeroLeveledUp/claim", "403 Claimed already."},
          {"DELETE debug/player", "200"},
          {"GET player/profile", "401 Sign in first."}}},
    };
    for (const auto& [player, requests] : players) {
        LocalGateway gateway{{.player = player}};
        Session session(gateway);
        const std::pair<const char*, std::string> names[] = {
            {"{nobody}", nobody.ToString()},
            {"{team}", session.client.PlayerTeam().Get().front()->Id.ToString()},
            {"{Bram}", AsGuid("Bram").ToString()},
            {"{Drubb}", AsGuid("Drubb").ToString()},
            {"{Dust Bunny}", AsGuid("Dust Bunny").ToString()},
            {"{bram}", session.client.PlayerCombatants().GetPlayerCombatants().front()->Id.ToString()}};
        const auto complete = [&](std::string text) {
            std::ranges::replace(text, '\'', '"');
            for (const auto& [name, id] : names)
                for (std::size_t at; (at = text.find(name)) != text.npos;) text.replace(at, std::strlen(name), id);
            return text;
        };
        for (const auto& [request, reply, body] : requests) {
            auto answer = session.Send(complete(request), complete(body));
            std::ranges::replace(answer, '\'', '"');
            EXPECT_TRUE(answer.starts_with(complete(reply))) << request << " gave " << answer;
        }
    }
}

} // namespace Korvane::Sandbox
