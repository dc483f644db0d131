#include "tests/app/monkey/Monkey.h"
#include "client/platform/VantorSettings.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/tutorial/FtueSteps.h"
#include "client/start/CoreInstaller.h"
#include "client/store/offers/OfferPromotionLoader.h"
#include "engine/assets/Resources.h"
#include "engine/device/Folders.h"
#include "engine/math/VisualRandom.h"
#include "gateway/ApiGatewayClient.h"
#include "gateway/clients/PlayerClients.h"
#include "tests/app/monkey/StartingPoints.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialPlayer.h"
#include "tests/common/GameDataScope.h"
#include "tests/common/TimeZoneScope.h"

namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;

namespace {

/// One run of the game, behind the proxy.
struct ProxiedApp : TutorialApp {
    bool hasQuit = false;
    const Subscription quit = world.Quit.Subscribe([this] { hasQuit = true; });

    ProxiedApp(const TempFolder& data, const GatewayProxy& proxy, const std::string& secret, bool withTutorial,
               TimeSpan later) {
        clock.Advance(later);
        Folders::SetData(data.path);
        RegisterClient();
        if (!withTutorial) Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps.clear();
        ConnectTo(proxy.Address(), proxy.Address() + "platform/", secret);
        StartGame();
    }
    /// After a failed request the game tells the player to start it again.
    bool IsOver() const { return hasQuit || IsOpen(UiId::ConnectionError); }
};

/// Every screen is open to this player, who is either nearly out of everything or can pay for a lot.
NewPlayer Veteran(bool isRich) {
    auto player = NewPlayer().Level(isRich ? 20 : 6).Finished("meadow_06").Has("currency_soft", 700);
    if (!isRich) return player.Has("energy_campaign", 13);
    for (const auto* resource :
         {"energy_campaign", "item_xp_potion", "token_bram", "token_tilly", "ascension_color_blue",
          "ascension_race_human", "ascension_role_tank", "ascension_catalyst"})
        player.Has(resource, 200);
    return player.Has("currency_soft", 20'000).Has("currency_hard", 3000).Owns("Drubb", {.level = 15}).Owns("Orlo");
}

std::map<std::string, std::int64_t> AmountsOf(const std::vector<std::shared_ptr<PlayerResource>>& balances) {
    std::map<std::string, std::int64_t> amounts;
    for (const auto& balance : balances) amounts[balance->ResourceId] = balance->Amount;
    return amounts;
}

void ExpectGatewaysBalances(App& app) {
    const auto& gateway = GetService<Gateway::ApiGatewayClient>();
    const auto agree = [&] {
        return Matches(ContainerEq(AmountsOf(gateway.PlayerResources().GetPlayerResources())))(
            AmountsOf(GetService<PlayerResourceService>().GetAll()));
    };
    if (!agree()) app.Wait(2); // the client shows recharged Breakfast up to a second late
    // As the shop does when it opens: a purchase that was delivered during an outage is seen only then.
    if (!agree()) app.Await(GetService<IPaymentService>().GetProductsAsync());
    EXPECT_THAT(AmountsOf(GetService<PlayerResourceService>().GetAll()),
                ContainerEq(AmountsOf(gateway.PlayerResources().GetPlayerResources())));
}

/// Whatever a player does in the hub after leaving the first battle, the tutorial goes on when it is won.
void ExpectRemainingLessonsCome(TutorialApp& app) {
    app.SetScreenSize({1280, 720});
    const Navigator navigator{app};
    navigator.GoHome();
    app.Wait(3); // the camera may have the whole map to cross, and a tap misses a place that moves
    navigator.Open({UiId::CombatHybrid, {"PlayButton", "meadow_01", "Start", "Ready"}});
    TutorialPlayer player(app);
    for (const auto* lesson : {"player level", "level up hero", "collect gift"}) player.PlayToLesson(lesson);
    player.PlayToTheEnd();
}

/// Only an outage may be logged, and only a name may be refused: the gateway alone knows the rules for names.
void ExpectNoFault(App& app, GatewayProxy& proxy) {
    auto failures = app.failures.Take();
    if (std::erase_if(failures, Matches(HasSubstr(GatewayProxy::Outage))))
        std::erase_if(failures, Matches(HasSubstr("The store doesn't sell product"))); // for want of the catalog
    EXPECT_THAT(failures, IsEmpty());
    EXPECT_THAT(proxy.TakeRefusals(), Each(StartsWith("POST player/profile/name")));
}

/// Gives the game that many random inputs, and starts it again whenever its session has ended.
void RunMonkey(const StartingPoint& start, unsigned seed, int inputs) {
    SCOPED_TRACE(start.name + ", seed " + std::to_string(seed));
    std::mt19937 random(seed);
    const ManualClock creation{DateTime(2030, 1, 1)};
    const ClockScope creationScope{creation};
    const TempFolder data;
    Sandbox::GatewayOptions options{.seed = int(seed), .player = start.isInTutorial ? NewPlayer() : Veteran(seed % 2)};
    start.setUpGateway(options);
    std::optional<GameDataScope> gameData;
    if (start.isInTutorial) gameData.emplace();
    const Sandbox::LocalGateway gateway(options);
    GatewayProxy proxy(gateway.Address());

    TimeSpan elapsed{};
    for (bool isFirstRun = true; !Test::HasFailure(); isFirstRun = false) {
        ProxiedApp app(data, proxy, gateway.Secret(), start.isInTutorial, elapsed);
        VisualRandom::Seed(seed);
        GetService<StorePopups>().IsEnabled = false;
        if (isFirstRun) start.walkThere(app);
        GetService<StorePopups>().IsEnabled = true;
        Monkey monkey(app, proxy, random);
        for (; inputs > 0 && !app.IsOver() && !Test::HasFailure(); --inputs) {
            monkey.Act();
            ExpectNoFault(app, proxy);
        }
        for (int onTheError = 0; onTheError < 8 && app.IsOver() && !app.hasQuit; ++onTheError) monkey.Act();
        monkey.Stop();
        const bool isLastRun = !app.IsOver() && !Test::HasFailure();
        if (isLastRun) {
            EXPECT_TRUE(monkey.FindWayToHub()) << "There is no way out.";
            monkey.Stop();
            if (!Test::HasFailure() && !app.tutorial().IsFtueDone()) ExpectRemainingLessonsCome(app);
            ExpectGatewaysBalances(app);
        }
        ExpectNoFault(app, proxy);
        if (Test::HasFailure()) {
            ADD_FAILURE() << monkey.RecentInputs();
            app.Picture("monkey-" + std::to_string(seed));
        }
        if (isLastRun) return;
        elapsed = app.clock.Elapsed();
    }
}

struct MonkeyTest : TestWithParam<StartingPoint> {};

} // namespace

TEST_P(MonkeyTest, BreaksNothing) { RunMonkey(GetParam(), std::hash<std::string>()(GetParam().name) % 1000, 100); }
INSTANTIATE_TEST_SUITE_P(, MonkeyTest, ValuesIn(GetStartingPoints()), PrintToStringParamName());

/// For 200,000 inputs: `--gtest_also_run_disabled_tests --gtest_shuffle --gtest_random_seed=1 --gtest_repeat=400`.
TEST(LongMonkeyTest, DISABLED_AnySeed) {
    const unsigned seed = UnitTest::GetInstance()->random_seed();
    const auto starts = GetStartingPoints();
    const TimeZoneScope zone(std::array{"UTC", "PST8PDT,M3.2.0,M11.1.0", "NZST-12NZDT,M9.5.0,M4.1.0/3"}[seed % 3]);
    RunMonkey(seed % 5 ? starts[seed / 2 % starts.size()] : AfterLessons(seed / 5 % 37), seed, 500);
}

} // namespace Korvane::Client
