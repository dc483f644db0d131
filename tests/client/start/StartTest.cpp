#include "client/platform/IVantorService.h"
#include "client/platform/adapters/IBillingAdapter.h"
#include "client/platform/adapters/IErasureAdapter.h"
#include "client/services/gates/FeatureGateService.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/payment/PaymentService.h"
#include "client/services/quests/DailyQuestService.h"
#include "combat_engine/recording/CombatResult.h"
#include "common/data/Files.h"
#include "engine/assets/Content.h"
#include "engine/audio/SoundEngine.h"
#include "engine/render/Screen.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/Navigator.h"
#include <SDL2/SDL_hints.h>
#include <regex>

namespace Korvane::Client {

using namespace testing;

using Start = Installation;

TEST_F(Start, NewPlayerReachesTheMainScene) {
    App app(data, gateway);
    app.WaitFor("Authenticating...");
    app.Wait(0.9);
    app.Picture("start-loading");
    app.WaitFor("Accept");
    app.Wait(0.6);
    app.Picture("start-terms");
    app.Tap("Decline");
    app.WaitFor("Accept", 0.5); // the first refusal is followed at once by a second request
    app.Wait(0.6);
    app.Tap("Decline");
    app.Wait(1.4);
    EXPECT_FALSE(app.Sees("Accept"));
    app.WaitFor("Accept", 0.5);
    app.Wait(0.6);
    app.Tap("Accept");
    app.WaitFor("MainScreen");
    app.Wait(1);
    EXPECT_FALSE(app.Sees("PlayerId")); // the loading screen is gone
    app.Picture("start-hall");
    using Engine::SoundEngine;
    EXPECT_THAT(SoundEngine::Get().PlayingNow(), Contains(Field(&SoundEngine::Playing::event, "Music_Menu_Main")));
}

TEST_F(Start, ReturningPlayerIsNotAskedForTheTermsAgain) {
    {
        App app(data, gateway);
        app.EnterHub();
    }
    App app(data, gateway);
    app.WaitUntil("the game goes on by itself", [&] { return app.Sees("Accept") || app.Sees("MainScreen"); });
    EXPECT_FALSE(app.Sees("Accept"));
}

TEST_F(Start, TheSunIsUpOnTheLoadingScreenOnceTheStoryIsOver) {
    const Sandbox::LocalGateway end{{.player = Sandbox::NewPlayer().Finished("breakfast_01")}};
    for (const bool isKnown : {false, true}) {
        App app(data, end);
        app.WaitFor("Authenticating...");
        EXPECT_EQ(app.Sees("Awake"), isKnown);
        EXPECT_EQ(app.Sees("Asleep"), !isKnown);
        app.Wait(0.9);
        app.Picture("start-sun");
        if (isKnown) continue;
        app.EnterHub();
        app.TapAndWait("HomeMapButton", 3); // she is in sight there
    }
}

TEST_F(Start, SendsRequestsInDependencyOrder) {
    const std::vector<std::string> order{"POST platform/session/1/sessions/register",
                                         "POST auth",
                                         "GET health",
                                         "POST platform/configuration/1/fetch",
                                         "GET configs",
                                         "GET battle-pass",
                                         "GET player/combatants",
                                         "GET player/teams",
                                         "GET player/profile",
                                         "GET player/resources",
                                         "GET node/resolved",
                                         "GET quests/daily/claimed",
                                         "GET battle-pass/season/score"};
    App app(data, gateway);
    app.EnterHub();
    auto asked = gateway.Requests();
    std::erase_if(asked, [&](const auto& each) { return std::ranges::find(order, each) == order.end(); });
    EXPECT_EQ(asked, order);
}

TEST_F(Start, RetriesAFailedSignIn) {
    gateway.Fail("auth", {.status = 503, .times = 2});
    App app(data, gateway);
    app.WaitFor("Accept");
    EXPECT_THAT(app.failures.Take(), ElementsAre(HasSubstr("[AuthService] Authentication failed (retryCount = 0)"),
                                                 HasSubstr("[AuthService] Authentication failed (retryCount = 1)")));
}

TEST_F(Start, ReachesTheHubWithoutWhatCanBeReadAgain) {
    Sandbox::LocalGateway veterans{{.player = Sandbox::NewPlayer().Finished("meadow_01")}};
    constexpr const char* Quest = "QuickCombatCompleted";
    {
        Game game(data, veterans);
        game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 5));
        game.Await(GetService<DailyQuestService>().ClaimRewards(Quest));
    }
    const auto optional = {"node/daily/counts",         "events/instances",
                           "quests/daily/claimed",      "battle-pass/season/score",
                           "platform/payment/1/wallet", "purchase/energy_campaign/using/currency_hard/count"};
    for (const auto* path : optional) veterans.Fail(path, {.status = 503});
    App app(data, veterans);
    app.EnterHub();
    EXPECT_THAT(app.failures.Take(), SizeIs(Ge(optional.size())));
    EXPECT_TRUE(GetService<DailyQuestService>().IsDailyQuestClaimed(Quest)); // it isn't offered once more
    EXPECT_EQ(GetService<MapNodeService>().Get("meadow_01")->RemainingDailyCount.Value(), 0);
}

TEST_F(Start, EveryScreenOpensWithoutTheConfigurationsThatHaveDefaults) {
    Sandbox::LocalGateway frugal{{.player = GetPlayerForRoutes().Has("energy_campaign", 33)}};
    RemoveOptionalConfigs(frugal);
    App app(data, frugal);
    app.EnterHub();
    const Navigator player{app};
    for (const auto& route : GetRoutes()) {
        if (route.screen == UiId::ResourceRefillDialog || route.screen == UiId::MultiAutoBattleDialog)
            continue; // nothing is for sale, not even resets, without which there are no automatic battles
        player.Open(route);
        player.GoHome();
    }
    EXPECT_FALSE(app.Find("Energy")->Find("Plus")->active());
    for (const auto* node : {"meadow_01", "meadow_02", "meadow_03"})
        app.Await(GetService<MapNodeService>().QuickLootAsync(
            node, std::min(5, int(App::Has("energy_campaign")) / 6))); // until there is too little for another one
    player.Open({UiId::ResetDailyLimitDialog, {"PlayButton", "meadow_01"}});
    app.See("NoResetLeft");
    player.GoHome();
    player.Open({UiId::DungeonInfoDialog, {"PlayButton", "meadow_04", "Start"}});
    app.See("Not enough resources!");
    app.Picture("start-nothing-for-sale");
}

TEST_F(Start, ClaimedQuestIsNotOfferedWhileTheClaimsAreUnknown) {
    Sandbox::LocalGateway veterans{{.player = Sandbox::NewPlayer().Finished("meadow_01")}};
    constexpr const char* Quest = "QuickCombatCompleted";
    {
        Game game(data, veterans);
        game.Await(GetService<MapNodeService>().QuickLootAsync("meadow_01", 5));
        game.Await(GetService<DailyQuestService>().ClaimRewards(Quest));
    }
    veterans.Fail("quests/daily/claimed", {.status = 503, .times = 99});
    App app(data, veterans);
    app.EnterHub();
    const auto& quests = GetService<DailyQuestService>();
    EXPECT_GE(quests.GetDailyQuestStatus(Quest), quests.GetBlueprint(Quest)->TimesToComplete);
    EXPECT_FALSE(quests.IsClaimable(Quest)); // the gateway's refusal would end the session
    app.failures.Take();
}

TEST_F(Start, GivesUpAfterThreeTries) {
    gateway.Fail("auth", {.status = 503, .times = 3});
    App app(data, gateway);
    app.WaitFor("Failed to connect. Try again later...");
    app.Wait(30);
    app.See("Failed to connect. Try again later...");
    EXPECT_FALSE(app.Sees("Connection lost"));
    EXPECT_EQ(app.failures.Take().size(), 3u);
}

TEST_F(Start, OutdatedClientIsAskedToUpdate) {
    const Sandbox::LocalGateway newer({.minimumClientVersion = "99.0.0"});
    App app(data, newer);
    app.WaitFor("There is a new app version available.");
    app.Wait(0.6);
    app.Picture("start-update");
    app.Tap("Update");
    app.WaitFor("Quit"); // where there is no store
    app.Wait(0.6);
    app.Picture("start-outdated");
    EXPECT_THAT(app.failures.Take(), SizeIs(1));
}

TEST_F(Start, StopsForABannedPlayer) {
    gateway.Fail("platform/session/1/sessions/register", {.status = 403, .times = 9, .name = "ErrorBanned"});
    App app(data, gateway);
    app.WaitFor("Failed creating session!");
    app.Wait(5);
    EXPECT_THAT(app.failures.Take(), Contains(HasSubstr("Vantor login failed, PlayerBanned")));
    EXPECT_THAT(gateway.Requests(), Not(Contains("POST auth")));
}

TEST_F(Start, ShowsConnectionLostWhenTheGatewayStops) {
    App app(data, gateway);
    app.WaitUntil("the gateway is asked", [&] { return std::ranges::count(gateway.Requests(), "POST auth") > 0; });
    gateway.Stop();
    app.WaitFor("Connection lost");
    app.Wait(1);
    app.Picture("start-lost");
    EXPECT_THAT(app.failures.Take(), Not(IsEmpty()));
}

TEST_F(Start, SaysThatTheDiskTakesNothing) {
    const auto folder = data.path / "gateway";
    const Sandbox::LocalGateway full({.stateFile = folder / "player.json"});
    remove_all(folder);
    ReplaceFile(folder, "No file can be created in a file.");
    const auto cached = data.path / "GameData" / "events.json";
    ReplaceFile(cached, "[]");
    App app(data, full);
    app.WaitFor("Quit");
    app.Wait(0.6);
    app.Picture("start-disk");
    EXPECT_FALSE(app.Sees("Failed to connect. Try again later..."));
    EXPECT_THAT(app.failures.Take(), Contains(HasSubstr("player.json")));
    EXPECT_TRUE(exists(cached)) << "the game's data isn't to blame";
}

TEST_F(Start, RefusesAConfigurationWithAWrongSignature) {
    gateway.Rewrite("platform/configuration/1/fetch",
                    [](auto) { return R"({"FeatureGates":[{"Id":"Leaderboard","State":"Unlocked"}]})"; });
    Game game(data, gateway);
    EXPECT_EQ(GetService<FeatureGateService>().Get("Leaderboard")->State.Value(), FeatureGateState::Locked);
    EXPECT_THAT(game.failures.Take(), ElementsAre(HasSubstr("vantor configuration: ErrorSignatureMismatch")));
}

TEST_F(Start, LeavesOutOddEntriesOfTheStore) {
    const auto spoil = [this](const std::string& path, const std::string& pattern, const std::string& replacement) {
        gateway.Rewrite(path, [=](const std::string& body) {
            return std::regex_replace(body, std::regex(pattern), replacement, std::regex_constants::format_first_only);
        });
    };
    std::int64_t before;
    {
        Game game(data, gateway);
        before = game.Has("currency_hard");
        for (int i = 0; i < 2; ++i)
            game.Await(GetService<IBillingAdapter>().PurchaseAsync(AsGuid("Pinch of Sunbeads")));
        EXPECT_EQ(game.Await(game.payment().GetProductsAsync()).size(), 6);
    }
    spoil("platform/payment/1/wallet", R"("State":"AVAILABLE")", R"("State":"MISLAID")");
    for (const auto& [pattern, replacement] :
         {std::pair(R"("Id":"[^"]+")", R"("Id":"not a GUID")"), {R"("Value":\d+)", R"("Value":4.99)"}}) {
        spoil("platform/catalog/2/products", pattern, replacement);
        Game game(data, gateway);
        EXPECT_EQ(game.Await(game.payment().GetProductsAsync()).size(), 5) << replacement;
        EXPECT_EQ(game.Has("currency_hard"), before + 80);
        EXPECT_THAT(game.failures.Take(), Contains(HasSubstr("expected here")));
    }
}

TEST_F(Start, ReadsTheErasureState) {
    const std::pair<const char*, std::string> cases[] = {
        {"Scheduled", ""}, {"NotScheduled", "NotScheduledError"}, {"Erased", "AlreadyErasedError"}};
    for (const auto& [state, error] : cases) {
        const Sandbox::LocalGateway platform({.erasureState = state});
        Game game(data, platform);
        EXPECT_EQ(game.Await(GetService<IVantorService>().ErasureAdapter()->HandleEraser("")), error.empty());
        if (!error.empty()) EXPECT_THAT(game.failures.Take(), ElementsAre(HasSubstr("ErasureDialog: " + error)));
    }
}

using OpenGameTest = GameplayTest;

TEST_F(OpenGameTest, NeedsNoContentFileAfterItsStart) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    Screen::Get().OpenWindow("Test", {320, 180});
    Begin(GetPlayerForRoutes());
    auto& content = Content::Get().folder;
    const TempFolder updated; // with the same folders, but other files
    for (const auto& each : std::filesystem::recursive_directory_iterator(content))
        if (each.is_directory()) create_directories(updated.path / each.path().lexically_relative(content));
    Screen::Get().WarmUpShaders(); // as it does in its spare time
    content = updated.path;
    Navigator{*this}.Open({UiId::BattlePreparation, {"PlayButton", "meadow_01", "Start"}});
    Tap("Ready");
    EXPECT_TRUE(HandPlayer{*this}.WaitForMove());
}

} // namespace Korvane::Client
