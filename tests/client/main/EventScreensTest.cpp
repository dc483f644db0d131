#include "client/heroes/resources/IResourceFacade.h"
#include "client/main/events/levels/EventLevelView.h"
#include "client/main/events/selector/EventCarouselView.h"
#include "client/map/islands/IslandService.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/main/HubTest.h"
#include <boost/algorithm/string/replace.hpp>
#include <gmock/gmock.h>

namespace Korvane::Client {
using namespace std::chrono_literals;

struct EventScreensTest : HubTest {
    // From the clock's start, a Tuesday at midnight. The socks run until Friday noon, the pantry from Thursday.
    static constexpr TimeSpan WednesdayNoon = 36h, ThursdayNoon = 60h, FridayNoon = 84h;

    void BeginAt(TimeSpan time, NewPlayer player = NewPlayer().Level(3)) {
        clock.Advance(time);
        Begin(std::move(player));
        Wait(1);
    }
    void OpenLevels() {
        TapAndSettle("The Great Sock Tide");
        TapAndSettle("GoButton");
        ASSERT_EQ(Topmost(), UiId::EventLevelSelectionScreen);
    }
    std::ptrdiff_t CountOpenLevels() {
        return std::ranges::count_if(world.FindAll<EventLevelView>(),
                                     [](auto& each) { return each->IsInteractable(); });
    }
    static std::int64_t Amount(const std::string& id) { return GetService<IResourceFacade>().Get(id).Amount(); }
};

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
    TapAndSettle("The Great Sock Tide");
    See("Coming soon");
    See("GoButton");
    Picture("event-selector");
    TapAndSettle("The Midnight Pantry");
    EXPECT_EQ(TextOf(UiId::EventSelectorScreen, "EventName"), "The Midnight Pantry");
    EXPECT_FALSE(Sees("GoButton"));
    EXPECT_FALSE(Sees("TimeLeft"));
}

TEST_F(EventScreensTest, CarouselPagesByItselfAndBySwiping) {
    BeginAt(ThursdayNoon);
    const auto pages = ui().Current()->object().Find("Events/Scroll")->Get<ScrollView>();
    WaitUntil("the second page shows", [&] { return pages->positionX() > 0.99f; }, 11);
    Picture("event-carousel");
    TapAndSettle("The Midnight Pantry");
    EXPECT_EQ(TextOf(UiId::EventSelectorScreen, "EventName"), "The Midnight Pantry");
    TapAndSettle("BackButton");
    Drag("The Midnight Pantry", {300, 0});
    Wait(1);
    EXPECT_NEAR(pages->positionX(), 0, 0.02);
    EXPECT_EQ(Topmost(), UiId::MainScreen);
}

TEST_F(EventScreensTest, WonLevelPaysItsTokenAndOpensTheNext) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10).Owns("Ugmar", {.level = 10}));
    OpenLevels();
    EXPECT_EQ(CountOpenLevels(), 1);
    See("Ends in: 1d 23h");
    EXPECT_TRUE(TextOf(UiId::EventLevelSelectionScreen, "TokenBar/Text").starts_with("0/"));
    Picture("event-levels");
    TapAndSettle("BATTLE");
    EXPECT_EQ(GetService<IIslandService>().CurrentIslandId, "socks");
    Tap("Ready");
    HandPlayer hand{*this};
    hand.PlayToTheEnd();
    hand.LeaveEndScreens();
    WaitFor(UiId::MainScreen);
    Wait(6);
    EXPECT_EQ(Amount("score_socks"), 20);
    OpenLevels();
    EXPECT_EQ(CountOpenLevels(), 2);
    EXPECT_TRUE(TextOf(UiId::EventLevelSelectionScreen, "TokenBar/Text").starts_with("1/"));
}

TEST_F(EventScreensTest, LastLevelShowsTheOrcsThatItRequires) {
    BeginAt(WednesdayNoon, NewPlayer().Level(10).Owns("Ugmar").Finished("socks_09"));
    OpenLevels();
    See("Slot4");
    See("Ready");
    Picture("event-requirements");
    TapAndSettle("LeftArrow");
    TapAndSettle("0");
    EXPECT_FALSE(Sees("Slot1"));
    TapAndSettle("RightArrow");
    TapAndSettle("9");
    TapAndSettle("Find");
    See("Heroes can be found in the shop, in events and in the campaign!");
}

TEST_F(EventScreensTest, EndedRunStartsNoBattle) {
    BeginAt(FridayNoon - 10min);
    See("Ends soon");
    OpenLevels();
    See("Ends in: 9 minutes");
    clock.Advance(12min);
    TapAndSettle("BATTLE");
    See("This event has expired!");
    EXPECT_FALSE(ui().GetById(UiId::BattlePreparation));
    TapAndSettle("OK");
    TapAndSettle("BackButton");
    See("Expired");
    EXPECT_FALSE(Sees("GoButton"));
}

/// Plays on game data that is changed on its way from the gateway.
struct ChangedEventDataTest : EventScreensTest {
    void BeginWithChange(NewPlayer player, const std::string& path, std::string from, std::string to) {
        clock.Advance(ThursdayNoon);
        gateway.emplace(Sandbox::GatewayOptions{.player = std::move(player)});
        gateway->Rewrite(path, [from, to](const std::string& body) { return boost::replace_all_copy(body, from, to); });
        Start(data, *gateway);
        EnterHub();
        Wait(1);
    }
};

TEST_F(ChangedEventDataTest, RunWithoutAnIslandIsLeftOut) {
    BeginWithChange(NewPlayer().Level(3), "islands", "event_socks", "event_gone");
    EXPECT_THAT(failures.Take(), testing::ElementsAre("The event event_socks has no island."));
    EXPECT_FALSE(Sees("The Great Sock Tide"));
    See("The Midnight Pantry");
}

TEST_F(ChangedEventDataTest, WonLevelOfACappedEventIsCompleted) {
    BeginWithChange(NewPlayer().Level(3).Finished("socks_01", 1), "events", R"("DungeonsAreCapped":false)",
                    R"("DungeonsAreCapped":true)");
    OpenLevels();
    See("BATTLE");
    TapAndSettle("0");
    See("COMPLETED");
    EXPECT_FALSE(Find("BattleButton")->Get<Button>()->interactable);
}

} // namespace Korvane::Client
