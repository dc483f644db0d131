#include "client/foundation/ui/IUiService.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "tests/client/Game.h"
#include "tests/client/OwnContent.h"

namespace Korvane::Client {
using Sandbox::NewPlayer;

/// A game with an empty dialog in place of the dungeon's information.
struct Story : Game {
    const OwnContent own;
    Story(const TempFolder& data, const Sandbox::LocalGateway& gateway) : Game(data, gateway) {
        own.Write(
            "bundles/ui_dungeoninfodialog/DungeonInfoDialog",
            R"({ "use": "resources/UI/Dialogs/MessageDialog", "UiBlueprintComponent": { "Blueprint": { "Id": "DungeonInfoDialog" } } })");
    }
    bool Tells(UiId id) { return bool(The<IUiService>().GetById(id)); }
};

struct StoryTest : ServicesTest {};

TEST_F(StoryTest, IsToldOnceBeforeADungeon) {
    const Sandbox::LocalGateway gateway{{.player = NewPlayer().Finished("meadow_01")}};
    Story game(data, gateway);
    auto& stories = The<DungeonStoryDialogService>();
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_01"));
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_02"));
    ASSERT_TRUE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));

    The<IUiService>().CreateAndShow(UiId::MessageDialog); // in place of the map
    The<IUiService>().CreateAndShow<DungeonStoryDialogPopup>(UiId::DungeonStoryDialog, {.MapNodeId = "meadow_12"});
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
    EXPECT_FALSE(game.Tells(UiId::DungeonInfoDialog));
    game.Wait(1);
    EXPECT_TRUE(game.Tells(UiId::DungeonInfoDialog));
    EXPECT_FALSE(game.Tells(UiId::DungeonStoryDialog));
    EXPECT_FALSE(stories.CheckIfAnyDialogMeetConditions("meadow_12"));

    game.Wait(12); // until analytics are sent
    EXPECT_EQ(std::ranges::count(gateway.AnalyticsEvents(), "story_dialog", &Sandbox::AnalyticsEvent::Name), 2);
}

} // namespace Korvane::Client
