#include "tests/client/main/HubTest.h"

namespace Korvane::Client {

struct LeaderboardScreensTest : HubTest {};

TEST_F(LeaderboardScreensTest, ListsTheBestAndOffersNoRewardsOutsideAnEvent) {
    Begin(NewPlayer().Level(4));
    Tap("LeaderboardButton");
    Wait(0.2);
    Press(Key::Escape); // while it fills
    Wait(1);
    TapAndSettle("LeaderboardButton");
    Wait(1);
    EXPECT_EQ(TextOf(UiId::LeaderboardDialog, "List/Name"), "Wobbly Wilma");
    EXPECT_EQ(TextOf(UiId::LeaderboardDialog, "List/Score"), "140");
    EXPECT_FALSE(Sees("EventRewards"));
    TapAndSettle("Wobbly Wilma");
    EXPECT_EQ(Topmost(), UiId::LeaderboardDialog);
}

TEST_F(LeaderboardScreensTest, ShowsTimerProfilesAndRewardsOfTheEventEnteredLast) {
    clock.Advance(std::chrono::hours(36));
    Begin(NewPlayer().Level(4));
    Wait(1);
    for (const auto* button : {"The Great Sock Tide", "GoButton", "BattleButton"}) TapAndSettle(button);
    ui().CloseUntilRoot();
    Wait(1);
    TapAndSettle("LeaderboardButton");
    Wait(1);
    EXPECT_TRUE(TextOf(UiId::LeaderboardDialog, "Timer/Time").starts_with("Ends in: 1d 23h"));
    Picture("leaderboard");
    TapAndSettle("Wobbly Wilma");
    EXPECT_EQ(TextOf(UiId::PublicPlayerProfileDialog, "Score"), "140");
    Press(Key::Escape);
    Wait(0.7);
    TapAndSettle("EventRewards");
    EXPECT_EQ(TextOf(UiId::LeaderboardRewardDialog, "List/Rewards/Amount"), "150");
    Picture("leaderboard-rewards");
}

} // namespace Korvane::Client
