#include "combat_engine/recording/CombatResult.h"
#include "gateway/BlueprintClients.h"
#include "gateway/clients/DebugClient.h"
#include "gateway/clients/LeaderboardClients.h"
#include "gateway/clients/MapNodeClient.h"
#include "gateway/clients/RewardClients.h"
#include "gateway/clients/StoreClients.h"
#include "model/events/Event.h"
#include "model/player/PlayerProfile.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"

namespace Korvane::Sandbox {
using std::chrono::days, std::chrono::hours, std::chrono::minutes;

/// It begins on Sunday, the first of March 2026, at midnight in UTC.
class Time : public MainThread {
protected:
    static std::int64_t Balance(const Session& session, const char* resourceId) {
        for (const auto& balance : session.client.PlayerResources().GetPlayerResources())
            if (balance->ResourceId == resourceId) return balance->Amount;
        return -1;
    }
};

TEST_F(Time, EnergyRechargesUpToItsCap) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01").Has("collectable_player_xp", 64)}};
    const Session session(gateway);
    const auto energy = [&] { return Balance(session, "energy_campaign"); };
    clock.Advance(hours(5));
    EXPECT_EQ(energy(), 51);
    session.client.Combat().QuickCombat("meadow_01", 1);
    EXPECT_EQ(energy(), 45);
    clock.Advance(minutes(14));
    EXPECT_EQ(energy(), 47);
    session.client.Combat().QuickCombat("meadow_01", 1);
    clock.Advance(minutes(1));
    EXPECT_EQ(energy(), 42); // the minutes before count
    session.client.PlayerProfile().LevelUp();
    EXPECT_EQ(energy(), 47);
    clock.Advance(days(1));
    EXPECT_EQ(energy(), 52);
}

TEST_F(Time, NothingWaitsForTheDateAfterTheClockWasAhead) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("meadow_11")}};
    const auto stock = [](const Session& session) { return ToJson(session.client.PlayerMerchant().Get("wicker")); };
    clock.Advance(days(9));
    Session ahead(gateway);
    Gateway::DebugClient(ahead.http).PlayDungeons({"meadow_12"});
    ahead.client.Combat().QuickCombat("meadow_01", 5);
    const auto before = Balance(ahead, "energy_campaign");
    const auto oldStock = stock(ahead);

    clock.Advance(-days(9));
    const Session session(gateway);
    EXPECT_NE(stock(session), oldStock);
    clock.Advance(minutes(5));
    EXPECT_EQ(Balance(session, "energy_campaign"), before + 1);
    const auto team = session.client.PlayerTeam().Get().front()->Id;
    EXPECT_NO_THROW(session.client.Combat().Start({{.DungeonId = "harbour_01"}, team}));
}

TEST_F(Time, PlayingWithAWrongDateTakesNothingAway) {
    clock.Advance(days(2)); // both events are running
    const LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    const auto buyPassAndPlay = [&] {
        Session session(gateway);
        session.client.Payments().Consume(session.Buy("The Sunny Month"));
        Gateway::DebugClient(session.http).PlayDungeons({"meadow_01", "socks_01"});
        session.Send("GET gifts/daily/0/claim");
    };
    const auto getProgress = [&] {
        Session session(gateway);
        std::vector<std::string> progress{session.platform.Send(RequestBuilder::Post("catalog/2/products")).Body};
        for (const auto* request : {"GET player/profile", "GET battle-pass/season/score", "GET quests/daily/status",
                                    "GET node/daily/counts", "GET gifts/daily/claimed"})
            progress.push_back(session.Send(request));
        for (const auto& event : session.client.Blueprints().EventInstanceRepository->GetAll())
            progress.push_back(ToJson(session.client.EventLeaderboard().GetCurrentPlayer(event->Id)));
        return progress;
    };
    buyPassAndPlay();
    const auto progress = getProgress();
    for (const auto wrong : {days(60), days(8), days(-8), days(-60)}) {
        clock.Advance(wrong);
        if (abs(wrong) > days(31)) // stars of the same month would count for it
            buyPassAndPlay();
        else
            getProgress();
        clock.Advance(-wrong);
        EXPECT_THAT(getProgress(), testing::ElementsAreArray(progress)) << wrong.count() << " days";
    }

    const auto before = Balance(Session(gateway), "currency_hard");
    clock.Advance(days(4)); // the events have ended, but their rewards were granted when they seemed to have
    EXPECT_EQ(Balance(Session(gateway), "currency_hard"), before);
}

TEST_F(Time, EventRunsAreReadAnewAfterTheClockWasAhead) {
    const LocalGateway gateway;
    Session session(gateway);
    EXPECT_EQ(session.Send("GET events/instances?createdAfter=2026-03-20"), session.Send("GET events/instances"));
}

TEST_F(Time, DailyGiftsResetAtLocalMidnight) {
    for (const auto& [offset, midnight] : {std::pair(14 * 60, hours(10)), {-12 * 60, hours(12)}}) {
        const LocalGateway gateway;
        Session session(gateway, offset);
        const auto claim = [&] { return session.Send("GET gifts/daily/0/claim").substr(0, 3); };
        EXPECT_EQ(claim(), "200");
        clock.Advance(midnight - minutes(1));
        EXPECT_EQ(claim(), "403");
        clock.Advance(minutes(1));
        EXPECT_EQ(claim(), "200");
        clock.Advance(hours(24) - midnight);
    }
}

TEST_F(Time, NodePlayLimitsResetAtUtcMidnight) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    Session session(gateway, 14 * 60);
    clock.Advance(hours(23));
    EXPECT_THAT(session.Send("POST combat/quick/dungeon/meadow_01?numberOfTimes=5"), testing::StartsWith("200"));
    EXPECT_EQ(session.Send("POST combat/quick/dungeon/meadow_01"), "403 No plays left today.");
    clock.Advance(hours(1));
    EXPECT_THAT(session.Send("POST combat/quick/dungeon/meadow_01"), testing::StartsWith("200"));
}

TEST_F(Time, BattlePassExpiresAtMonthEnd) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    Session session(gateway);
    const auto& pass = session.client.BattlePass();
    const auto passes = session.client.Blueprints().BattlePassRepository->GetAll();
    ASSERT_EQ(passes.size(), 2u);
    EXPECT_EQ(passes[1]->ValidFor.Month, 4);

    Gateway::DebugClient(session.http).PlayDungeons(std::vector<std::string>(10, "meadow_01"));
    EXPECT_EQ(pass.GetScore(), 30);
    EXPECT_EQ(session.Send("GET battle-pass/rewards/premium/0/claim"), "403 You need the battle pass.");
    EXPECT_FALSE(pass.OwnsBattlePass());
    EXPECT_EQ(pass.GetVantorProductId(), AsGuid("The Sunny Month"));
    session.client.Payments().Consume(session.Buy("The Sunny Month"));
    EXPECT_TRUE(pass.OwnsBattlePass());
    pass.ClaimReward(0, true);
    EXPECT_EQ(pass.GetAllClaimed(true), std::vector{0});

    clock.Advance(days(31));
    EXPECT_EQ(pass.GetScore(), 0);
    EXPECT_EQ(pass.GetAllClaimed(true), std::vector<int>());
    EXPECT_EQ(pass.GetScore(DateTime(2026, 3, 1)), 30);
    EXPECT_FALSE(OwnsBattlePass(*session.client.PlayerProfile().GetPlayerProfile()));
    EXPECT_FALSE(pass.OwnsBattlePass());
    EXPECT_TRUE(pass.OwnsBattlePass(*passes[0]));
    EXPECT_EQ(session.Send("GET battle-pass/rewards/free/0/claim?date=2026-03-01"), "403 Too late for that day.");
}

TEST_F(Time, EndedEventRollsOverToNextWeek) {
    clock.Advance(days(2));
    const LocalGateway gateway;
    const auto instances = [&] {
        const Session session(gateway); // which reads the game data anew
        return session.client.Blueprints().EventInstanceRepository->GetAll();
    };
    const auto first = *instances().front();
    EXPECT_EQ(first.Start, DateTime(2026, 3, 2));
    EXPECT_EQ(first.End, DateTime(2026, 3, 6, 12));
    Session session(gateway);
    Gateway::DebugClient(session.http).PlayDungeons({"socks_01"});
    const auto& board = session.client.EventLeaderboard();
    EXPECT_EQ(board.GetCurrentPlayer(first.Id).Score, 20);

    clock.Advance(days(4));
    const auto expectFinalRank = [&] {
        const auto entry = board.GetCurrentPlayer(first.Id);
        EXPECT_EQ(entry.Score, 20);
        EXPECT_EQ(entry.Rank, 50);
    };
    expectFinalRank();
    const Session settled(gateway);
    expectFinalRank();
    const auto next = *instances().front();
    EXPECT_EQ(next.Id, first.Id);
    EXPECT_EQ(next.Start, DateTime(2026, 3, 9));
    EXPECT_EQ(next.ModifiedAt, first.End);

    Gateway::DebugClient(session.http).PlayDungeons({"socks_01"});
    clock.Advance(days(2));
    EXPECT_EQ(board.GetCurrentPlayer(first.Id).Score, 0); // won before the run has begun
    EXPECT_EQ(board.GetCurrentPlayer(first.Id).Rank, 51);
}

TEST_F(Time, VictoryCountsForARunThatBeganSinceTheSignIn) {
    const LocalGateway gateway;
    Session session(gateway);
    clock.Advance(days(2));
    Gateway::DebugClient(session.http).PlayDungeons({"socks_01"});
    const auto run = session.client.Blueprints().EventInstanceRepository->GetAll().front();
    EXPECT_EQ(session.client.EventLeaderboard().GetCurrentPlayer(run->Id).Score, 20);
}

TEST_F(Time, EventLevelsCanBePlayedForAnHourAfterTheEnd) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("socks_01")}};
    clock.Advance(days(5) + hours(12) + minutes(59));
    Session session(gateway);
    EXPECT_THAT(session.Send("POST combat/quick/dungeon/socks_01"), testing::StartsWith("200"));
    clock.Advance(minutes(1));
    EXPECT_EQ(session.Send("POST combat/quick/dungeon/socks_01"), "403 This event is over.");
}

TEST_F(Time, EndedEventGrantsItsRewardOnce) {
    clock.Advance(days(2));
    const LocalGateway gateway;
    Session session(gateway);
    Gateway::DebugClient(session.http).PlayDungeons({"socks_01"});
    clock.Advance(days(4));
    const auto before = Balance(session, "currency_hard");

    const Session second(gateway), third(gateway);                 // each sign-in settles the events
    EXPECT_EQ(Balance(session, "currency_hard"), before + 2 * 15); // the other event has ended too
}

TEST_F(Time, MerchantRestocksAfterItsInterval) {
    const LocalGateway gateway;
    const Session session(gateway);
    const auto stock = [&] { return ToJson(session.client.PlayerMerchant().Get("wicker")); };
    const auto first = stock();
    clock.Advance(hours(6) - minutes(1));
    EXPECT_EQ(stock(), first);
    clock.Advance(minutes(1));
    EXPECT_NE(stock(), first);
}

} // namespace Korvane::Sandbox
