#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/main/scene/MainSceneStates.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/assets/Resources.h"
#include "engine/stage/Camera.h"
#include "tests/client/main/HubTest.h"

namespace Korvane::Client {
using namespace testing;

struct MainScreenTest : HubTest {
    /// Which of the three views shows its buttons.
    std::string View() {
        std::string view;
        for (const auto* name : {"HomeView", "MapView", "IslandView"})
            if (Sees(name)) view += name;
        return view;
    }
};

TEST_F(MainScreenTest, NewPlayerReachesEveryViewByEveryButtonAndADoubleTapGoesNoFurther) {
    Begin();
    EXPECT_THAT(Counters(), ElementsAre("51/51", "500", "60"));
    EXPECT_EQ(HudText("Energy/Recharge"), "FULL");
    EXPECT_EQ(HudText("Experience/Text"), "0 / 64 XP");
    EXPECT_EQ(View(), "HomeView");
    const std::pair<const char*, const char*> steps[] = {
        {"PlayButton", "IslandView"},     {"IslandBackButton", "HomeView"}, {"PlayButton", "IslandView"},
        {"IslandHomeButton", "HomeView"}, {"PlayButton", "IslandView"},     {"IslandMapButton", "MapView"},
        {"MapHomeButton", "HomeView"},    {"HomeMapButton", "MapView"},     {"TravelButton", "IslandView"},
        {"IslandBackButton", "MapView"}};
    for (const auto& [button, view] : steps) {
        DoubleTapSlowly(button);
        Wait(1.5);
        ASSERT_EQ(View(), view) << "after " << button;
        ASSERT_EQ(Topmost(), UiId::MainScreen) << "after " << button;
    }

    const vec3 before = Camera::Main()->object().WorldPosition();
    DragFrom({960, 200}, {-300, 0});
    EXPECT_GT(Camera::Main()->object().WorldPosition().x, before.x + 1);
    const auto pressBack = [this] {
        Press(Key::Escape);
        Wait(2.5);
        return View();
    };
    EXPECT_EQ(pressBack(), "HomeView");
    Tap("PlayButton");
    Wait(2.5);
    EXPECT_EQ(pressBack(), "HomeView");
    EXPECT_EQ(pressBack(), "HomeView");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(MainScreenTest, BackKeyMovesNothingBehindALostConnection) {
    Begin();
    Tap("PlayButton");
    Wait(2.5);
    ui().CreateAndShow(UiId::ConnectionError);
    Wait(0.5);
    Press(Key::Escape);
    Wait(0.5);
    EXPECT_EQ(View(), "IslandView");
}

TEST_F(MainScreenTest, ClosedFeaturesSayWhenTheyOpen) {
    BeginWith({.featureGates = {{"Gachas", FeatureGateState::ComingSoon}}});
    EXPECT_EQ(HudText("LeaderboardButton/Level"), "Lv 4");
    const std::pair<const char*, const char*> answers[] = {{"QuestsButton", "Daily Quests unlocked at level 2!"},
                                                           {"PassButton", "The Sunny Month unlocked at level 3!"},
                                                           {"LeaderboardButton", "Leaderboard unlocked at level 4!"},
                                                           {"GachaButton", "Coming Soon"}};
    for (const auto& [button, answer] : answers) {
        TapAndWait(button);
        ASSERT_TRUE(Sees(answer)) << answer;
        EXPECT_LE(Find(answer)->WorldCorners()[2].x, 1920) << answer << " is cut off";
        EXPECT_EQ(Topmost(), UiId::MainScreen);
        Wait(1.5);
        EXPECT_FALSE(Find("TextMessage"));
    }
}

TEST_F(MainScreenTest, DoubleTapOnAFeatureOpensItsScreenOnce) {
    Begin(NewPlayer().Level(4));
    const std::pair<const char*, UiId> features[] = {{"HeroesButton", UiId::HeroCollectionScreen},
                                                     {"ShopButton", UiId::ShopScreen},
                                                     {"GachaButton", UiId::GachasMainScreen},
                                                     {"QuestsButton", UiId::DailyQuestDialog},
                                                     {"PassButton", UiId::BattlePass},
                                                     {"LeaderboardButton", UiId::LeaderboardDialog},
                                                     {"HardCurrency", UiId::ShopScreen},
                                                     {"Events", UiId::EventSelectorScreen}};
    for (const auto& [button, screen] : features) {
        for (const auto doubleTap : {&HubTest::DoubleTap, &HubTest::DoubleTapSlowly}) {
            (this->*doubleTap)(button);
            ASSERT_EQ(Topmost(), screen) << button;
            Press(Key::Escape);
            Wait(1);
            ASSERT_EQ(Topmost(), UiId::MainScreen) << button;
        }
    }
}

TEST_F(MainScreenTest, BreakfastCountsDownAndGrowsAlsoWhenTheClockJumps) {
    Begin(NewPlayer().Has("energy_campaign", 48));
    EXPECT_THAT(HudText("Energy/Recharge"), StartsWith("Next Breakfast in: 04m 5"));
    Wait(12);
    EXPECT_THAT(HudText("Energy/Recharge"), StartsWith("Next Breakfast in: 04m 4"));
    clock.Advance(std::chrono::minutes(5));
    Wait(0.5);
    EXPECT_EQ(Counters()[0], "49/51");
    clock.Advance(std::chrono::hours(3));
    for (int i = 0; i < 15; ++i) {
        Wait(0.1);
        if (HudText("Energy/Recharge") == "FULL") EXPECT_EQ(Counters()[0], "51/51");
    }
    EXPECT_EQ(HudText("Energy/Recharge"), "FULL");
}

TEST_F(MainScreenTest, ShopStaysClosedWithoutAConnection) {
    Begin();
    gateway->Stop();
    DoubleTap("ShopButton");
    See("Network Error!");
    TapAndWait("OK");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(MainScreenTest, HidesWhileAnIslandIsUnlocked) {
    Begin();
    auto& isUnlocking = GetService<LabyrinthService>().IsUnlockIslandAnimation;
    TapAndWait("Energy");
    isUnlocking.Set(true);
    TapAndWait("Close"); // uncovering a screen shows it again
    EXPECT_FALSE(Sees("PlayButton"));
    isUnlocking.Set(false);
    See("PlayButton");
}

TEST_F(MainScreenTest, FailingTutorialDoesNotKeepTheCoverUp) {
    Begin();
    Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {
        {.Id = "broken", .ConditionList = {{FtueCondition::DungeonPlayed, "no_such_node"}}, .BehaviourList = {{}}}};
    GetService<FtueService>().CreateModel();
    ui().CreateAndShow(UiId::LoadingOverlay);
    GetService<ISceneService>().LoadScene(SceneNames::Main);
    Wait(2);
    EXPECT_THAT(failures.Take(), ElementsAre(StartsWith("the tutorial")));
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(MainScreenTest, EveryResourceHasItsIcon) {
    Begin();
    const auto resources = GetService<IResourceFacade>().GetAll();
    EXPECT_FALSE(resources.empty());
    for (const auto& resource : resources)
        EXPECT_TRUE(LoadResourceIcon(resource.Blueprint->IconAssetPath)) << resource.Blueprint->Id;
}

TEST_F(MainScreenTest, LevelSelectStatePrefersWhatThePlayerHasChosen) {
    Begin();
    const auto factory = FromJson<LevelSelectStateFactory>(
        R"({ "_defaultState": { "CampaignId": "meadow", "CurrentDungeonId": "meadow_01" } })");
    EXPECT_EQ(factory.CreateState().CampaignId, "");
    EXPECT_EQ(factory.CreateState().CurrentDungeonId, "meadow_01");
    Tap("PlayButton");
    GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_04");
    EXPECT_EQ(factory.CreateState().CampaignId, "meadow");
    EXPECT_EQ(factory.CreateState().CurrentDungeonId, "meadow_04");
}

} // namespace Korvane::Client
