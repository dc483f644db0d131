#include "client/foundation/screens/IUiService.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "tests/client/Game.h"
#include "tests/client/TempContent.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

/// A game with a placeholder for the dungeon info dialog.
struct StorySession : Game {
    const TempContent own;
    StorySession(const TempFolder& data, const Sandbox::LocalGateway& gateway) : Game(data, gateway) {
        own.Write(
            "bundles/ui_dungeoninfodialog/DungeonInfoDialog",
            R"({ "use": "resources/UI/Dialogs/MessageDialog", "UiBlueprintComponent": { "Blueprint": { "Id": "DungeonInfoDialog" } } })");
    }
    bool IsOpen(UiId id) { return bool(GetService<IUiService>().GetById(id)); }
};

struct StoryTest : ServicesTest {};

TEST_F(StoryTest, DialogIsShownOnceBeforeADungeon) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    StorySession game(data, gateway);
    auto& stories = GetService<DungeonStoryDialogService>();
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_01"));
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_02"));
    ASSERT_TRUE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));

    GetService<IUiService>().CreateAndShow(UiId::MessageDialog); // in place of the map
    GetService<IUiService>().CreateAndShow<DungeonStoryDialogPopup>(UiId::DungeonStoryDialog,
                                                                    {.MapNodeId = "meadow_12"});
    game.Wait(0.2);
    game.Tap("GoOn"); // too early
    game.Wait(0.6);
    game.See("Office hours are over. They always are.");
    game.Picture("story_right");
    game.Tap("GoOn");
    game.Wait(0.3);
    game.See("We only want to ask about a pair of slippers, Mayor.");
    game.Picture("story_left");
    game.Tap("GoOn");
    game.Tap("GoOn"); // it is over already
    EXPECT_FALSE(game.IsOpen(UiId::DungeonInfoDialog));
    game.Wait(1);
    EXPECT_TRUE(game.IsOpen(UiId::DungeonInfoDialog));
    EXPECT_FALSE(game.IsOpen(UiId::DungeonStoryDialog));
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));

    game.Wait(12); // until analytics are sent
    EXPECT_EQ(std::ranges::count(gateway.AnalyticsEvents(), "story_dialog", &Sandbox::AnalyticsEvent::Name), 2);
}

} // namespace Korvane::Client
