#include "client/foundation/scenes/ISceneService.h"
#include "client/main/events/levels/EventLevelSelectState.h"
#include "client/main/events/levels/EventLevelView.h"
#include "client/main/events/selector/EventSelectorView.h"
#include "client/map/labyrinth/LabyrinthView.h"
#include "engine/ui/controls/ScrollView.h"
#include "tests/client/main/EventWeekTest.h"
#include "tests/client/store/StalledReply.h"
#include "tests/common/ErrorMessageOf.h"
#include "tests/common/TimeZoneScope.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using namespace testing;

struct EventScreensTest : EventWeekTest {
    std::ptrdiff_t CountOpenLevels() {
        return std::ranges::count_if(world.FindAll<EventLevelView>(),
                                     [](auto& each) { return each->IsInteractable(); });
    }
    static std::string LevelsText(std::string_view path) { return TextOf(UiId::EventLevelSelectionScreen, path); }
    static bool CanBattle() { return In(UiId::EventLevelSelectionScreen, "BattleButton").Get<Button>()->interactable; }
    /// What each requirement slot says.
    static std::vector<std::string> SlotStates() {
        std::vector<std::string> states;
        for (const auto& slot : In(UiId::EventLevelSelectionScreen, "Requirements").children())
            for (const auto* state : {"Ready", "Upgrade", "Stars", "Find"})
                if (slot.Find(state)->ActiveInScene()) states.push_back(state);
        return states;
    }
};

// ---- carousel and selector

TEST_F(EventScreensTest, LockedCarouselTellsWhenEventsOpen) {
    BeginAt(WednesdayNoon, NewPlayer().Level(2));
    Tap("EventsCover");
    Wait(0.3);
    See("Events unlocked at level 3!");
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(EventScreensTest, ComingEventIsListedButCannotBeEntered) {
    BeginAt(WednesdayNoon);
    EXPECT_FALSE(Sees("The Midnight Pantry"));
    EXPECT_FALSE(Sees("Mark1"));
    DoubleTap("The Great Sock Tide");
    See("Coming soon");
    See("GoButton");
    EXPECT_FALSE(Sees("Spinner"));
    TapAndWait("The Midnight Pantry");
    EXPECT_EQ(TextOf(UiId::EventSelectorScreen, "EventName"), "The Midnight Pantry");
    EXPECT_FALSE(Sees("GoButton"));
    EXPECT_FALSE(Sees("TimeLeft"));
    GoBack();
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(EventScreensTest, HubAndSelectorListWhatWasCurrentWhenTheHubOpened) {
    BeginAt(ThursdayNoon - 13h);
    TapAndWait("The Great Sock Tide");
    TapAndWait("The Midnight Pantry");
    Pass(1h); // it has begun
    EXPECT_TRUE(Sees("Coming soon") && !Sees("GoButton"));
    GoBack();
    EXPECT_FALSE(Sees("The Midnight Pantry"));
    {
        StalledReply slow(*this, "events/instances");
        GetService<ISceneService>().LoadScene(SceneNames::Main);
        slow.WaitForRequest();
        slow.Frames(150);
        EXPECT_TRUE(world.FindAll<LabyrinthView>().empty()); // nothing stands before the events are known
    }
    Wait(3);
    EXPECT_TRUE(Sees("The Great Sock Tide") && Sees("The Midnight Pantry"));
}

TEST_F(EventScreensTest, BackKeyClosesTheDescriptionBeforeTheScreen) {
    BeginAt(WednesdayNoon);
    OpenLevels();
    TapAndWait("InfoButton");
    See("Description");
    GoBack();
    EXPECT_FALSE(Sees("Description"));
    EXPECT_EQ(Topmost(), UiId::EventLevelSelectionScreen);
    GoBack();
    EXPECT_NE(Topmost(), UiId::EventLevelSelectionScreen);
}

TEST_F(EventScreensTest, CarouselPagesByItselfAndBySwiping) {
    BeginAt(ThursdayNoon);
    auto& pages = In(UiId::MainScreen, "Events/Pages");
    EXPECT_EQ(TextIn(pages.children()[0], "Time"), "23h 59m");
    EXPECT_EQ(TextIn(pages.children()[1], "Time"), "04d 23h");
    const auto pictureOf = [&](int page) {
        return pages.children()[page].Find("Banner")->GetInChildren<Image>()->sprite;
    };
    EXPECT_NE(pictureOf(0), pictureOf(1));
    const auto scroll = pages.GetInParents<ScrollView>();
    const auto firstMark = Find("Mark1")->Get<Image>();
    const Color lit = firstMark->color;

    WaitUntil("the second page shows", [&] { return scroll->positionX() > 0.99f; }, 11);
    EXPECT_NE(firstMark->color, lit);
    TapAndWait("The Midnight Pantry");
    EXPECT_EQ(TextOf(UiId::EventSelectorScreen, "EventName"), "The Midnight Pantry");
    TapAndWait("BackButton");
    Drag("The Midnight Pantry", {300, 0});
    Wait(1);
    EXPECT_NEAR(scroll->positionX(), 0, 0.02);
    EXPECT_EQ(firstMark->color, lit);
    Wait(5); // after the second page comes the first, wherever the swipe has led
    EXPECT_NEAR(scroll->positionX(), 0, 0.02);
    WaitUntil("the second page shows", [&] { return scroll->positionX() > 0.99f; }, 6);
    for (const float distance : {-120, 120}) { // slowly, and less than half a page
        DragFrom(ScreenCenter(scroll->object()), {distance, 0}, 0.6);
        Wait(1);
        EXPECT_NEAR(scroll->positionX(), std::round(scroll->positionX()), 0.02);
    }
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(EventScreensTest, CarouselTakesATapThatMeetsItsPaging) {
    BeginAt(ThursdayNoon);
    const auto scroll = In(UiId::MainScreen, "Events/Pages").GetInParents<ScrollView>();
    const vec2 banner = ScreenCenter(scroll->object());
    for (const float reached : {0.001f, 0.2f, 0.5f}) {
        WaitUntil("the first page shows", [&] { return scroll->positionX() < 0.0001f; }, 11);
        WaitUntil("it slides away", [&] { return scroll->positionX() > reached; }, 11);
        TapAt(banner, 0.15);
        Wait(0.5);
        EXPECT_EQ(Topmost(), UiId::EventSelectorScreen) << reached;
        GoBack();
        WaitUntil("a page comes to rest", [&] { return scroll->positionX() > 0.999f; }, 1);
    }
}

TEST_F(EventScreensTest, RunWithoutAnIslandIsLeftOut) {
    ChangeReplies("islands", "event_socks", "event_gone");
    BeginAt(ThursdayNoon);
    EXPECT_THAT(failures.Take(), ElementsAre("The event event_socks has no island with levels."));
    EXPECT_FALSE(Sees("The Great Sock Tide"));
    See("The Midnight Pantry");
}

TEST_F(EventScreensTest, RunWithoutLevelsIsLeftOut) {
    ChangeReplies("islands", R"("MapNodeIds":\["pantry_[^\]]*\])", R"("MapNodeIds":[])");
    BeginAt(ThursdayNoon);
    EXPECT_THAT(failures.Take(), ElementsAre("The event event_pantry has no island with levels."));
    EXPECT_FALSE(Sees("The Midnight Pantry"));
    See("The Great Sock Tide");
}

TEST_F(EventScreensTest, WithoutEventsTheCarouselIsHiddenAndTheSelectorSaysSo) {
    ChangeData("events.json", R"("End": "2026-01-06)", R"("End": "2026-01-02)");
    BeginAt(FridayNoon + 1h);
    EXPECT_FALSE(Sees("Pages"));
    ui().CreateAndShow(UiId::EventSelectorScreen, EventSelectorState());
    Wait(0.7);
    See("Nothing is happening. Enjoy it.");
    EXPECT_FALSE(Sees("GoButton"));
}

TEST_F(EventScreensTest, RunThatEndsInTheSelectorLeadsNowhere) {
    BeginAt(FridayNoon - 30s);
    TapAndWait("The Great Sock Tide");
    Pass(40s); // the whole minutes are still 0, so the button still stands
    TapAndWait("GoButton");
    See("This event has expired!");
    TapAndWait("OK");
    Pass(1min);
    See("Expired");
    EXPECT_FALSE(Sees("GoButton") || IsOpen(UiId::EventLevelSelectionScreen));
}

struct EventTimeZoneTest : EventWeekTest, WithParamInterface<const char*> {};

TEST_P(EventTimeZoneTest, EventLastsUntilItsEndInUtc) {
    const TimeZoneScope zone(GetParam());
    BeginAt(FridayNoon - 90min);
    OpenLevels();
    See("Ends in: 0d 1h");
    Pass(90min);
    TapAndWait("BATTLE");
    See("This event has expired!");
}

INSTANTIATE_TEST_SUITE_P(, EventTimeZoneTest, Values("PST8", "NZDT-13"),
                         [](const auto& info) { return info.param[0] == 'P' ? "LosAngeles" : "Auckland"; });

// ---- levels

TEST_F(EventScreensTest, WonLevelPaysItsRewardsAndOpensTheNext) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10).Owns("Ugmar", {.level = 10}));
    const auto rolledLoot = [] {
        return Has("ascension_color_blue") + Has("ascension_color_yellow") + Has("ascension_race_human") +
               Has("ascension_race_orc");
    };
    const auto breakfast = Has("energy_campaign"), buttons = Has("currency_soft"),
               knowHow = Has("collectable_player_xp"), loot = rolledLoot();
    OpenLevels();
    EXPECT_EQ(CountOpenLevels(), 1);
    See("Low Tide");
    See("Ends in: 1d 23h");
    EXPECT_EQ(LevelsText("TokenBar/Text"), "0/60");
    TapAndWait("InfoButton");
    EXPECT_TRUE(Sees("About") && !Sees("TokenBar"));
    TapAndWait("CloseInfoButton");

    TapAndWait("BATTLE");
    WinTheBattle();
    EXPECT_EQ(Has("energy_campaign"), breakfast - 6);
    EXPECT_EQ(Has("currency_soft"), buttons + 120);
    EXPECT_EQ(Has("collectable_player_xp"), knowHow + 22);
    EXPECT_EQ(Has("score_socks"), 20);
    EXPECT_GT(rolledLoot(), loot);
    OpenLevels();
    EXPECT_EQ(CountOpenLevels(), 2);
    See("The First Heel");
    EXPECT_EQ(LevelsText("TokenBar/Text"), "1/60");

    TapAndWait("HomeButton"); // the Breakfast that the battle cost grows back
    EXPECT_THAT(HudText("Energy/Recharge"), StartsWith("Next Breakfast in: 0"));
    Pass(5min);
    EXPECT_EQ(std::stoi(Counters()[0]), breakfast - 5);
}

TEST_F(EventScreensTest, DoubleTapDoesNotPressTheNextScreensButtonInTheSameCorner) {
    BeginAt(WednesdayNoon);
    TapAndWait("The Great Sock Tide");
    DoubleTapSlowly("GoButton");
    ASSERT_EQ(Topmost(), UiId::EventLevelSelectionScreen);
    DoubleTapSlowly("BATTLE");
    EXPECT_EQ(Topmost(), UiId::BattlePreparation);
}

TEST_F(EventScreensTest, LastLevelShowsFourOrcsAndIsFoughtByOrcsAlone) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10).Owns("Ugmar").Finished("socks_09"));
    OpenLevels();
    See("The Other One");
    EXPECT_THAT(SlotStates(), ElementsAre("Ready", "Find", "Find", "Ready"));
    TapAndWait("InfoButton");
    EXPECT_THAT(SlotStates(), IsEmpty()) << "the heroes cover the event's description";
    TapAndWait("CloseInfoButton");
    for (const float width : {1440, 2520, 1920}) {
        SetScreenSize({width, 1080});
        Wait(0.1);
        EXPECT_FALSE(Sees("RightArrow")) << width; // the last level is in view
    }
    TapAndWait("LeftArrow");
    TapAndWait("0");
    EXPECT_THAT(SlotStates(), IsEmpty());
    TapAndWait("RightArrow");
    TapAndWait("9");
    TapAndWait("Find");
    See("Heroes can be found in the shop, in events and in the campaign!");
    GoBack();

    TapAndWait("BATTLE");
    TapOn(In(UiId::BattlePreparation, "Ready"));
    ASSERT_TRUE(HandPlayer{*this}.WaitForMove());
    std::vector<std::string> team;
    for (const auto& fighter : GetService<CombatService>().CombatModel.CurrentCombatants)
        if (fighter->IsHero()) team.push_back(fighter->Blueprint->AssetId);
    EXPECT_THAT(team, UnorderedElementsAre("Mogga", "Ugmar"));
}

TEST_F(EventScreensTest, RequirementIsMetOnTheHeroScreenAboveTheEvent) {
    ChangeData("requirements.json", R"(\["Race_Orc"\])", R"($&, "MinimumHeroLevel": 2, "MinimumHeroStars": 2)");
    auto player = NewPlayer().Level(10).Finished("socks_09").Has("token_mogga", 15);
    for (const auto* orc : {"Drubb", "Grunda", "Ugmar"}) player.Owns(orc, {.level = 2, .stars = 4});
    BeginAt(WednesdayNoon, player);
    OpenLevels();
    EXPECT_THAT(SlotStates(), ElementsAre("Upgrade", "Ready", "Ready", "Ready"));

    const std::pair<const char*, const char*> steps[] = {{"Require level 2", "LevelUpButton"},
                                                         {"Require 2 stars", "PromoteButton"}};
    for (const auto& [lack, remedy] : steps) {
        EXPECT_FALSE(CanBattle()) << lack;
        TapAndWait(lack);
        WaitFor(UiId::HeroScreen);
        See("Mogga Sprout");
        Tap(remedy);
        Wait(4);
        TapAndWait("BackButton");
        ASSERT_EQ(Topmost(), UiId::EventLevelSelectionScreen);
    }
    EXPECT_EQ(SlotStates()[0], "Ready");
    EXPECT_TRUE(CanBattle());
}

TEST_F(EventScreensTest, LevelShowsTheTokensOfEveryWinNotThoseOfTheFirst) {
    ChangeData("islands.json", R"("Environment": "SockShore",)", R"($& "FirstWin": [{ "token_liss": 4 }],)");
    BeginAt(WednesdayNoon, NewPlayer().Level(3).Finished("socks_01"));
    OpenLevels();
    for (const auto& level : world.FindAll<EventLevelView>()) EXPECT_EQ(TextIn(level->object(), "Amount"), "x1");
}

TEST_F(EventScreensTest, WonLevelOfACappedEventIsCompleted) {
    ChangeData("events.json", R"("Id": "event_socks",)", R"($& "DungeonsAreCapped": true,)");
    BeginAt(WednesdayNoon, NewPlayer().Level(3).Finished("socks_01", 1));
    OpenLevels();
    EXPECT_TRUE(Sees("BATTLE") && CanBattle());
    TapAndWait("0");
    EXPECT_TRUE(Sees("COMPLETED") && !CanBattle());
}

TEST_F(EventScreensTest, TokenOfNoHeroHidesTheBar) {
    ChangeReplies("characters", "token_liss", "token_bram");
    BeginAt(WednesdayNoon);
    OpenLevels();
    EXPECT_FALSE(Sees("TokenBar"));
}

TEST_F(EventScreensTest, EndedRunStartsNoBattle) {
    BeginAt(FridayNoon - 10min);
    See("Ends soon");
    OpenLevels();
    See("Ends in: 9 minutes");
    TapAndWait("BATTLE");
    clock.Advance(12min);
    TapAndWait("Ready");
    See("This event has expired!");
    TapAndWait("OK");
    GoBack();
    TapAndWait("BATTLE");
    See("This event has expired!");
    EXPECT_FALSE(IsOpen(UiId::BattlePreparation));
    TapAndWait("OK");
    TapAndWait("BackButton");
    See("Expired");
    EXPECT_FALSE(Sees("GoButton"));
}

TEST_F(EventScreensTest, LevelsOfAnUnknownIslandOrRunDoNotOpen) {
    BeginAt(WednesdayNoon);
    const auto errorOf = [](const AnyUiState& state) {
        return ErrorMessageOf([&] { ui().CreateAndShow(UiId::EventLevelSelectionScreen, state); });
    };
    EXPECT_THAT(errorOf(EventLevelSelectState{.IslandId = "moon"}), HasSubstr("Do not exists island with id moon"));
    EXPECT_THAT(errorOf(EventLevelSelectState{.IslandId = "socks"}), HasSubstr("event with id event_socks"));
    EXPECT_THAT(errorOf({}), HasSubstr("Do not exists")); // the factory's state names no run
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

} // namespace Korvane::Client
