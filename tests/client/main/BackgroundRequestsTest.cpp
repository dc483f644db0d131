#include "client/foundation/state/GlobalStateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/quests/DailyQuestService.h"
#include "client/store/gifts/DailyGiftService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/events/SignalBus.h"
#include "tests/client/store/ShopTest.h"
#include "tests/client/store/StalledReply.h"

namespace Korvane::Client {
using namespace std::chrono_literals;

/// A request that the game makes by itself.
struct BackgroundRequest {
    using Step = void (*)(ShopTest& game);
    const char* name;
    const char* path;
    Step prepare, cause;
    Step repeat = [](ShopTest& game) { game.Wait(31); };

    friend void PrintTo(const BackgroundRequest& request, std::ostream* out) { *out << request.name; }
};

static constexpr auto Nothing = [](ShopTest&) {};

static constexpr BackgroundRequest BackgroundRequests[] = {
    {"QuestProgress", "quests/daily/status", Nothing,
     [](ShopTest&) { GetService<ISignalBusAdapter>().Fire(DailyQuestUpdateSignal()); }},
    {"Gifts", "gifts/daily/claimed", Nothing, [](ShopTest& game) { game.OpenShop("Gifts"); }},
    {"Stock", "player/merchant/wicker", [](ShopTest& game) { game.OpenShop("Wicker"); },
     [](ShopTest& game) {
         game.clock.Advance(6h);
         game.Wait(30);
     }},
    {"PassScore", "battle-pass/season/score", Nothing, [](ShopTest& game) { game.WinAutomatically("meadow_01", 1); },
     [](ShopTest& game) { game.TapAndWait("PassButton"); }},
    {"PlaysOfTheNewDay", "node/daily/counts",
     [](ShopTest&) {
         GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
         ShopTest::ui().CreateAndShow(UiId::BattlePreparation);
     },
     [](ShopTest& game) { game.clock.Advance(24h); }},
    {"QuestsOfTheNewDay", "quests/daily/status", Nothing,
     [](ShopTest&) { GetService<ISignalBusAdapter>().Fire(DailyQuestEndDaySignal()); }},
    {"GiftsForTheBadge", "gifts/daily/claimed",
     [](ShopTest& game) {
         game.OpenShop("Gifts");
         game.TapOn(ShopTest::Tile("Gifts", 0));
         game.CloseRewards();
         game.GoBack();
     },
     [](ShopTest& game) { game.clock.Advance(61min); }},
    {"PassOfTheNewMonth", "battle-pass", Nothing, [](ShopTest& game) { game.clock.Advance(24h * 62); }}};

struct BackgroundRequestTest : ShopTest, testing::WithParamInterface<BackgroundRequest> {};

TEST_P(BackgroundRequestTest, EndsNoSessionWhenItFailsAndIsRepeated) {
    const auto& request = GetParam();
    const auto count = [&] { return CountRequests(std::string("GET ") + request.path); };
    Begin(Veteran());
    request.prepare(*this);
    Wait(2);
    const auto before = count();
    gateway->Fail(request.path, {.status = 503});
    request.cause(*this);
    Wait(2);
    EXPECT_EQ(count(), before + 1);
    EXPECT_FALSE(failures.Take().empty());
    EXPECT_FALSE(IsOpen(UiId::ConnectionError));
    request.repeat(*this);
    EXPECT_GT(count(), before + 1);
}

INSTANTIATE_TEST_SUITE_P(, BackgroundRequestTest, testing::ValuesIn(BackgroundRequests),
                         [](const auto& info) { return info.param.name; });

TEST_F(ShopTest, LateReplyToTheGameDelaysNoClaimOfThePlayer) {
    Begin();
    auto& gifts = GetService<IDailyGiftService>();
    std::optional<Task<DailyGiftStateResult>> states;
    {
        StalledReply slow(*this, "gifts/daily/claimed");
        states = gifts.GetGiftStates();
        slow.WaitForRequest();
        const auto claim = gifts.ClaimGiftAsync(0);
        slow.WaitUntil("the gift is claimed", [&] { return claim.done(); });
    }
    EXPECT_EQ(Await(*states).States[0], DailyGiftState::Collected); // the late reply was from before the claim
}

TEST_F(ShopTest, GameReadsNothingWhileAClaimOfThePlayerIsUnderWay) {
    Begin();
    auto& gifts = GetService<IDailyGiftService>();
    const auto count = [&] { return CountRequests("GET gifts/daily/claimed"); };
    StalledReply slow(*this, "gifts/daily/0/claim");
    const auto claim = gifts.ClaimGiftAsync(0);
    slow.WaitForRequest();
    const auto before = count();
    const auto states = gifts.GetGiftStates();
    std::this_thread::sleep_for(200ms); // enough for a request that doesn't wait
    EXPECT_EQ(count(), before);
}

TEST_F(ShopTest, PlaysAreReadOnceADayAlthoughAPlaceIsUsedUp) {
    Begin(Veteran());
    clock.Advance(24h + 2min);
    Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 5));
    const auto count = [&] { return CountRequests("GET node/daily/counts"); };
    const auto yesterday = count();
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_02");
    ui().CreateAndShow(UiId::BattlePreparation);
    Wait(2);
    const auto today = count(); // read again if the team was saved meanwhile
    EXPECT_GT(today, yesterday);
    Wait(60);
    EXPECT_EQ(count(), today);
}

TEST_F(ShopTest, QuestsAreNotReadWhenABreakfastGrowsBack) {
    Begin(NewPlayer().Has("energy_campaign", 5));
    Wait(2);
    const auto requests = CountRequests("GET quests/daily/status");
    Pass(10min);
    Wait(2);
    EXPECT_EQ(Has("energy_campaign"), 7);
    EXPECT_EQ(CountRequests("GET quests/daily/status"), requests);
}

} // namespace Korvane::Client
