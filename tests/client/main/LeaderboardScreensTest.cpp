#include "client/main/events/EventService.h"
#include "client/main/leaderboards/dialogs/LeaderboardPlayerEntry.h"
#include "client/main/leaderboards/dialogs/LeaderboardRewardEntry.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/nodes/MapNodeService.h"
#include "client/services/resources/ResourceAssets.h"
#include "tests/client/main/EventWeekTest.h"
#include "tests/client/store/StalledReply.h"
#include "tests/common/TimeZoneScope.h"
#include <gmock/gmock.h>

namespace Korvane::Client {
using namespace testing;

struct LeaderboardScreensTest : EventWeekTest {
    static constexpr const char* BoardPath = "leaderboards/leaderboard/window";

    void OpenBoard() {
        Tap("LeaderboardButton");
        Wait(2.5);
    }
    static auto Rows() { return In(UiId::LeaderboardDialog, "List").GetAllInChildren<LeaderboardPlayerEntry>(); }
    static auto Shelves() {
        return In(UiId::LeaderboardRewardDialog, "List").GetAllInChildren<LeaderboardRewardEntry>();
    }
    /// Each tier's ranks, with a "*" if it holds the player's mark.
    static std::vector<std::string> Tiers() {
        std::vector<std::string> tiers;
        for (const auto& shelf : Shelves())
            tiers.push_back(TextIn(shelf->object(), "Ranks") + (shelf->object().Find("Flag")->active() ? "*" : ""));
        return tiers;
    }
    /// The best rival has all stars.
    static std::string HighestScore() { return std::to_string(3 * GetService<MapNodeService>().GetAll().size()); }
    /// Idle ones in a pool too.
    std::size_t CountAllRows() { return world.root().GetAllInChildren<LeaderboardPlayerEntry>(true).size(); }
};

TEST_F(LeaderboardScreensTest, RanksThePlayerByStarsAndOffersNothingMoreOutsideAnEvent) {
    BeginAt(WednesdayNoon, NewPlayer().Level(4).Finished("meadow_12"));
    Wait(15); // the next island appears
    GoBackTo(UiId::MainScreen);
    OpenBoard();
    const auto rows = Rows();
    ASSERT_EQ(rows.size(), 50u);
    const auto describe = [&](int index) {
        const auto& row = rows[index]->object();
        return TextIn(row, "Rank") + " " + TextIn(row, "Name") + " " + TextIn(row, "Score") +
               (row.Find("You")->active() ? " you" : "");
    };
    EXPECT_EQ(describe(0), "1. Wobbly Wilma " + HighestScore());
    EXPECT_THAT(describe(35), MatchesRegex("36\\. .* 36 you"));
    EXPECT_FALSE(Sees("EventRewards") || Sees("EventTime") || Sees("Spinner"));
    TapAndWait("Wobbly Wilma");
    EXPECT_EQ(Topmost(), UiId::LeaderboardDialog);
}

TEST_F(LeaderboardScreensTest, EventsTimerProfilesAndRewardsLastFromItsBattleToTheNextIsland) {
    const TimeZoneScope losAngeles("PST8");
    BeginAt(WednesdayNoon, NewPlayer().Level(10).Owns("Ugmar", {.level = 10}));
    OpenLevels();
    TapAndWait("BATTLE");
    WinTheBattle();
    OpenBoard();
    See("Ends in: 1d 23h");
    DoubleTap("Wobbly Wilma");
    EXPECT_EQ(TextOf(UiId::PublicPlayerProfileDialog, "Score"), HighestScore());
    EXPECT_TRUE(Sees("Current Team") && Sees("They won't say."));
    GoBack();

    DoubleTap("EventRewards");
    EXPECT_THAT(Tiers(), ElementsAre("1", "2-5", "6-15", "16-51*"));
    std::vector<std::pair<std::shared_ptr<const Sprite>, std::string>> rewards;
    for (const auto& reward : Shelves()[0]->object().Find("Rewards")->children())
        rewards.emplace_back(reward.Find("Icon")->Get<Image>()->sprite, TextIn(reward, "Amount"));
    EXPECT_THAT(rewards, ElementsAre(Pair(LoadResourceIcon("currency_hard"), "150"),
                                     Pair(LoadResourceIcon("ascension_catalyst"), "3"),
                                     Pair(LoadResourceIcon("item_xp_potion"), "30")));
    TapAndWait("GoBack");
    ASSERT_EQ(Topmost(), UiId::LeaderboardDialog);
    GoBack();

    for (const auto* button : {"PlayButton", "IslandHomeButton"}) Tap(button), Wait(3);
    OpenBoard();
    EXPECT_FALSE(Sees("EventRewards"));
}

TEST_F(LeaderboardScreensTest, RewardsOfARunThatHasEndedMarkTheFinalRank) {
    BeginAt(FridayNoon - 10min, NewPlayer().Level(4));
    OpenLevels();
    for (const auto* button : {"BATTLE", "HomeButton"}) TapAndWait(button);
    Pass(1h);
    OpenBoard();
    See("Event Finished");
    TapAndWait("EventRewards");
    EXPECT_THAT(Tiers(), ElementsAre("1", "2-5", "6-15", "16-51*"));

    GoBackTo(UiId::MainScreen);
    Await(GetService<EventService>().UpdateAllEventInstancesAsync()); // the next run is known
    OpenBoard();
    See("Event Finished");
}

TEST_F(LeaderboardScreensTest, SharedDungeonOutsideAnEventHasItsOwnRewardsAndNoTimer) {
    ChangeReplies("dungeons", R"("MultiplayerScope":[^,}]*)", R"("MultiplayerScope":"Global")");
    ChangeReplies("dungeons", R"("MultiplayerRewardTiers":\[)",
                  R"($&{"Interval":{"LowerBound":1,"UpperBound":3},"LootTableId":"loot_event_2"})");
    BeginAt(WednesdayNoon, NewPlayer().Level(4).Finished("meadow_02"));
    for (const auto* button : {"PlayButton", "meadow_02", "Close", "IslandHomeButton"}) Tap(button), Wait(3);
    OpenBoard();
    EXPECT_FALSE(Sees("EventTime"));
    TapAndWait("Wobbly Wilma");
    See("Last Team Used");
    GoBack();
    TapAndWait("EventRewards");
    EXPECT_THAT(Tiers(), ElementsAre("1-3*"));
    EXPECT_FALSE(In(UiId::LeaderboardRewardDialog, "Timer").active());
}

TEST_F(LeaderboardScreensTest, ClosedWhileItLoadsOrFillsItLeavesNothingBehind) {
    BeginAt(WednesdayNoon, NewPlayer().Level(4));
    {
        StalledReply slow(*this, BoardPath);
        slow.Tap(TapPoint("LeaderboardButton"));
        slow.WaitForRequest();
        slow.Frames(30);
        See("Spinner");
        slow.GoBack();
    }
    Wait(1);
    EXPECT_EQ(CountAllRows(), 0u);

    Tap("LeaderboardButton");
    WaitUntil("ten rows stand", [] { return Rows().size() == 10; }, 2);
    GoBack();
    EXPECT_EQ(Topmost(), UiId::MainScreen);
    EXPECT_EQ(CountAllRows(), 0u);
}

TEST_F(LeaderboardScreensTest, SpinnerTurnsOnWhenTheGatewayIsGone) {
    BeginAt(WednesdayNoon, NewPlayer().Level(4));
    gateway->Stop();
    TapAndWait("LeaderboardButton");
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
    EXPECT_TRUE(In(UiId::LeaderboardDialog, "Spinner").active());
    EXPECT_THAT(failures.Take(), Contains(HasSubstr("connect")));
}

TEST_F(LeaderboardScreensTest, MissingOrUnknownAvatarIsBram) {
    ChangeReplies("player/profiles", R"("Fenna")", R"("Nobody")");
    ChangeReplies("player/profiles", R"("Mogga")", R"("")");
    BeginAt(WednesdayNoon, NewPlayer().Level(4));
    OpenBoard();
    const auto bram = Await(GetService<ICharacterIconLoader>().LoadAsync("Bram"));
    const auto avatarOf = [](int row) { return Rows()[row]->object().Find("Photo")->Get<Image>()->sprite; };
    EXPECT_EQ(avatarOf(0), bram);
    EXPECT_EQ(avatarOf(1), bram);
    EXPECT_NE(avatarOf(2), bram);
}

TEST(LeaderboardRewardTier, IncludesBothBoundsAndMayBeOpenEnded) {
    const LeaderboardRewardTier closed{2, 10, {}}, open{11, {}, {}};
    EXPECT_TRUE(closed.Contains(2) && closed.Contains(10) && !closed.Contains(11));
    EXPECT_TRUE(open.Contains(5000) && !open.Contains(10));
    EXPECT_EQ(open.RankText(), "11+");
}

} // namespace Korvane::Client
