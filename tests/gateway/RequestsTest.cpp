#include "combat_engine/recording/CombatResult.h"
#include "gateway/clients/ChatClient.h"
#include "gateway/clients/CombatClients.h"
#include "gateway/clients/DebugClient.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/PlayerClients.h"
#include "gateway/clients/RewardClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/events/Event.h"
#include "model/heroes/Combatant.h"
#include "model/map/Island.h"
#include "model/player/ChatMessage.h"
#include "model/player/PlayerProfile.h"
#include "model/rewards/BattlePass.h"
#include "model/rewards/Gifts.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include "tests/gateway/Gateway.h"
#include <gmock/gmock.h>

namespace Korvane::Gateway {

/// The blocking and the asynchronous call of an operation.
#define CALL(operation, ...) [&] { operation(__VA_ARGS__); }, [&] { Await(operation##Async(__VA_ARGS__)); }

TEST_F(Gateway, SendsTheExpectedRequests) {
    const Guid a = Guid::Parse("AAAAAAAA-0000-0000-0000-00000000000A"), b = AsGuid(2);
    const std::vector<Guid> both{b, a}, none;
    const Combat::CombatContext battle{{.DungeonId = "d 1"}, a};
    const BattlePass pass{.ValidFor = {2026, 2}};
    const PlayerResource balance{.ResourceId = "gold", .Amount = 5};
    const DateTime day(2026, 3, 5, 23, 59);
    const std::vector<std::string> dungeons{"d1", "d2"};
    const Combat::Hybrid::CombatRecording cards{{{.CardId = b, .Position = 2}}, "s"};
    const Combat::Classic::CombatRecording abilities{{{.AbilityId = b}}, "s"};
    const ChatClient chat(*http);
    const DebugClient debug(*http);

    struct {
        std::function<void()> call, callAsync;
        std::string request;
    } const calls[] = {
        {CALL(gateway->PlayerProfile().GetPlayerProfile), "GET /player/profile"},
        {CALL(gateway->PlayerProfile().LevelUp), "GET /player/profile/levelup"},
        {CALL(gateway->PlayerProfile().SelectName, R"(Ada "A" \)"), R"(POST /player/profile/name "Ada \"A\" \\")"},
        {CALL(gateway->PlayerProfile().GetPlayerProfile, a), "GET /player/profile/{a}"},
        {CALL(gateway->PlayerProfile().GetPlayerProfiles, both), R"(POST /player/profiles ["{b}","{a}"])"},
        {CALL(gateway->PlayerResources().GetPlayerResources), "GET /player/resources"},
        {CALL(gateway->PlayerCombatants().GetPlayerCombatants), "GET /player/combatants"},
        {CALL(gateway->PlayerCombatants().LevelUp, a), "GET /player/combatants/{a}/levelup"},
        {CALL(gateway->PlayerCombatants().StarUp, a), "GET /player/combatants/{a}/starup"},
        {CALL(gateway->PlayerCombatants().Ascend, a), "GET /player/combatants/{a}/ascend"},
        {CALL(gateway->PlayerCombatants().Unlock, a), "GET /characters/{a}/unlock"},
        {CALL(gateway->PlayerTeam().Get), "GET /player/teams"},
        {CALL(gateway->PlayerTeam().Get, a), "GET /player/teams/{a}"},
        {CALL(gateway->PlayerTeam().GetCombatants, a), "GET /player/teams/{a}/combatants"},
        {CALL(gateway->PlayerTeam().SetCombatants, a, both), R"(POST /player/teams/{a}/combatants ["{b}","{a}"])"},
        {CALL(gateway->PlayerTeam().SetCombatants, a, none), "POST /player/teams/{a}/combatants []"},
        {CALL(gateway->PlayerTeam().SetLeader, a, b), "POST /player/teams/{a}/leader/{b}"},

        {CALL(gateway->PlayerMerchant().Get, "a/b?"), "GET /player/merchant/a%2Fb%3F"},
        {CALL(gateway->PlayerMerchant().Refresh, "m"), "GET /player/merchant/m/refresh"},
        {CALL(gateway->PlayerMerchant().Purchase, "m", a), "GET /player/merchant/m/purchase/{a}"},
        {CALL(gateway->Purchase().Purchase, "from", "to"), "GET /purchase/to/using/from"},
        {CALL(gateway->Purchase().GetCurrentCount, "from", "to"), "GET /purchase/to/using/from/count"},
        {CALL(gateway->Gacha().Purchase, "g"), "GET /gachas/g/purchase"},
        {CALL(gateway->LootTable().GetClaimedItems, "l"), "GET /loottables/l/claimed-items"},
        {CALL(gateway->LootTable().GetAllClaimedItems), "GET /loottables/claimed-items"},
        {CALL(gateway->Payments().GetCatalog), "GET /payments/catalog"},
        {CALL(gateway->Payments().GetCatalogConfig), "GET /payments/catalog/config"},
        {CALL(gateway->Payments().Consume, "p"), "POST /payments/consume/p"},

        {CALL(gateway->DailyGifts().Claim, 7), "GET /gifts/daily/7/claim"},
        {CALL(gateway->DailyGifts().GetAllClaimed), "GET /gifts/daily/claimed"},
        {CALL(gateway->NewUserGift().Claim), "GET /gifts/new-user/claim"},
        {CALL(gateway->NewUserGift().Claimed), "GET /gifts/new-user/claimed"},
        {CALL(gateway->DailyQuests().Claim, "q"), "GET /quests/daily/q/claim"},
        {CALL(gateway->DailyQuests().Claim, "q", day), "GET /quests/daily/q/claim?date=2026-03-05"},
        {CALL(gateway->DailyQuests().GetStatus), "GET /quests/daily/status"},
        {CALL(gateway->DailyQuests().GetClaimed, day), "GET /quests/daily/claimed?date=2026-03-05"},
        {CALL(gateway->BattlePass().OwnsBattlePass), "GET /battle-pass/season/status"},
        {CALL(gateway->BattlePass().OwnsBattlePass, pass), "GET /battle-pass/season/status?date=2026-02-01"},
        {CALL(gateway->BattlePass().GetScore, day), "GET /battle-pass/season/score?date=2026-03-05"},
        {CALL(gateway->BattlePass().GetScore, pass), "GET /battle-pass/season/score?date=2026-02-01"},
        {CALL(gateway->BattlePass().ClaimReward, 3, true), "GET /battle-pass/rewards/premium/3/claim"},
        {CALL(gateway->BattlePass().ClaimReward, pass, 0, false),
         "GET /battle-pass/rewards/free/0/claim?date=2026-02-01"},
        {CALL(gateway->BattlePass().GetAllClaimed, false), "GET /battle-pass/rewards/free/claimed"},
        {CALL(gateway->BattlePass().GetAllClaimed, pass, true),
         "GET /battle-pass/rewards/premium/claimed?date=2026-02-01"},

        {CALL(gateway->MapNode().UnlockGate, a), "POST /node/gate/{a}/unlock"},
        {CALL(gateway->MapNode().LootChest, a), "POST /node/chest/{a}/loot"},
        {CALL(gateway->MapNode().GetAllResolved), "GET /node/resolved"},
        {CALL(gateway->MapNode().GetDailyCount, "n"), "GET /node/n/daily/count"},
        {CALL(gateway->MapNode().GetAllDailyCounts), "GET /node/daily/counts"},
        {CALL(gateway->MapNode().ResetDailyLimit, "n"), "POST /node/n/daily/reset"},
        {CALL(gateway->MapNode().GetDailyResetCount, "n"), "GET /node/n/daily/reset/count"},
        {CALL(gateway->MapNode().GetAllDailyResetCounts), "GET /node/daily/reset/counts"},

        {CALL(gateway->MapNode().GlobalLeaderboard.GetContestants, 20, 10),
         R"(POST /leaderboards/leaderboard/window?skip=20&amount=10 "lb_global_stars")"},
        {CALL(gateway->MapNode().GlobalLeaderboard.GetContestant, a),
         R"(POST /leaderboards/leaderboard/contestant/{a} "lb_global_stars")"},
        {CALL(gateway->MapNode().GlobalLeaderboard.GetCurrentPlayer),
         R"(POST /leaderboards/leaderboard/me "lb_global_stars")"},
        {CALL(gateway->MapNode().GlobalLeaderboard.GetContestantCount),
         R"(POST /leaderboards/leaderboard/count "lb_global_stars")"},
        {CALL(gateway->EventLeaderboard().GetContestants, b, 0, 50),
         R"(POST /event/leaderboard/window?skip=0&amount=50 "{b}")"},
        {CALL(gateway->EventLeaderboard().ClaimRewards, a), "GET /event/leaderboards/{a}/rewards"},
        {CALL(gateway->Combat().Leaderboards.GetContestant, battle, a),
         R"(POST /combat/leaderboard/contestant/{a} {"DungeonId":"d 1"})"},

        {CALL(gateway->Combat().Start, battle), R"(POST /combat/start {"DungeonId":"d 1","PlayerTeamId":"{a}"})"},
        {CALL(gateway->Combat().Resolve, cards),
         R"(POST /combat/resolve {"Actions":[{"CardId":"{b}","Position":2}],"Signature":"s"})"},
        {CALL(gateway->Combat().GetMultiplayerStatus, battle),
         R"(POST /combat/multiplayer/status {"DungeonId":"d 1"})"},
        {CALL(gateway->Combat().QuickCombat, "d 1", 1), "POST /combat/quick/dungeon/d%201"},
        {CALL(gateway->Combat().QuickCombat, "d", 3), "POST /combat/quick/dungeon/d?numberOfTimes=3"},
        {CALL(gateway->ClassicCombat().Start, battle),
         R"(POST /combat/classic/start {"DungeonId":"d 1","PlayerTeamId":"{a}"})"},
        {CALL(gateway->ClassicCombat().Resolve, abilities),
         R"(POST /combat/classic/resolve {"Actions":[{"AbilityId":"{b}"}],"Signature":"s"})"},

        {CALL(chat.CreateChannel, "c", "a & b=c"), "POST /chat/create?channelId=c&channelName=a%20%26%20b%3Dc"},
        {CALL(chat.JoinChannel, "c", a), "POST /chat/join?channelId=c&userId={a}"},
        {CALL(chat.SendMessage, "c", a, "Hi & bye"), "POST /chat/send?channelId=c&userId={a}&message=Hi%20%26%20bye"},
        {CALL(chat.ReceiveMessage, "c", 9), "GET /chat/receive?channelId=c&messageCount=9"},
        {CALL(debug.DeletePlayer), "DELETE /debug/player"},
        {CALL(debug.CreateResource, balance), "POST /debug/player/resource " + ToJson(balance)},
        {CALL(debug.UpdateResource, balance), "PUT /debug/player/resource " + ToJson(balance)},
        {CALL(debug.PlayDungeons, dungeons), R"(POST /debug/dungeon/play ["d1","d2"])"},
    };
    const auto sentBy = [this](const std::function<void()>& call) {
        try {
            call();
        } catch (const FormatException& error) { // the fake gateway sends no records
            EXPECT_THAT(error.what(), testing::EndsWith(": The response is empty."));
        }
        return TakeRequests();
    };
    for (const auto& [call, callAsync, request] : calls) {
        EXPECT_EQ(sentBy(call), request);
        EXPECT_EQ(sentBy(callAsync), request) << "asynchronous";
    }
}

} // namespace Korvane::Gateway
