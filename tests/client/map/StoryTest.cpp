#include "client/map/story/DungeonStoryDialogService.h"
#include "engine/assets/Resources.h"
#include "tests/client/map/DungeonUiTest.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

struct StoryTest : DungeonUiTest {};

TEST_F(StoryTest, DialogIsShownOnceBeforeADungeon) {
    Begin(NewPlayer().Finished("meadow_11"));
    EnterIsland();
    Tap("meadow_12");
    Wait(0.2);
    Tap("GoOn"); // too early
    Wait(0.6);
    See("Office hours are over. They always are.");
    Tap("GoOn");
    Wait(0.3);
    See("We only want to ask about a pair of slippers, Mayor.");
    EXPECT_EQ(TimesHeard("Voice_MayorMildew"), 1);
    EXPECT_EQ(TimesHeard("Voice_Bram"), 1);
    for (int bubble = 2; bubble <= 5; ++bubble) Tap("GoOn");
    Tap("GoOn"); // it is over already
    EXPECT_FALSE(IsOpen(UiId::DungeonInfoDialog));
    Wait(1);
    See("Mayor Mildew's Office Hours");
    EXPECT_FALSE(IsOpen(UiId::DungeonStoryDialog));

    Tap("Close");
    Wait(0.5);
    Tap("meadow_12");
    Wait(0.5);
    EXPECT_TRUE(IsOpen(UiId::DungeonInfoDialog) && !IsOpen(UiId::DungeonStoryDialog));
    EXPECT_FALSE(GetService<DungeonStoryDialogService>().CheckIfAnyDialogMeetConditions("meadow_02")); // finished

    Wait(12); // until analytics are sent
    EXPECT_EQ(std::ranges::count(gateway->AnalyticsEvents(), "story_dialog", &Sandbox::AnalyticsEvent::Name), 5);
}

TEST_F(StoryTest, StoryOfTwoDungeonsIsToldOnceAndEndsWithTheFirstWin) {
    Begin(NewPlayer().Finished("meadow_11"));
    auto& stories = GetService<DungeonStoryDialogService>();
    EXPECT_TRUE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));
    auto& all = Resources::Load<DungeonStoryDialog>("StoryDialog/StoryDialogs")->DungeonStoryDialogs;
    const auto found = std::ranges::find(all, "office_hours", &DungeonStoryDialogInfo::Id);
    ASSERT_NE(found, all.end());
    auto& story = *found;
    story.ConditionList.push_back({"harbour_05"}); // the shipped stories have one dungeon each
    EXPECT_TRUE(stories.CheckIfAnyDialogMeetConditions("harbour_05"));
    story.ConditionList.push_back({"meadow_11"});
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));
    story.ConditionList.pop_back();
    stories.FinishDungeonStoryDialog(story);
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("harbour_05"));
}

TEST_F(StoryTest, EveryStoryBelongsToANodeOfTheMap) {
    Begin();
    for (const auto& story : Resources::Load<DungeonStoryDialog>("StoryDialog/StoryDialogs")->DungeonStoryDialogs)
        EXPECT_TRUE(GetService<MapNodeService>().Find(story.ConditionList.at(0).Value)) << story.Id;
}

} // namespace Korvane::Client
