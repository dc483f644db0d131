#include "bench/FrameMeter.h"
#include "tests/client/map/labyrinth/MapSession.h"

namespace Korvane::Client {
namespace {

/// A player who has finished the campaign, so every node has its stars and every road is drawn.
struct Campaign {
    const TempFolder data;
    const Sandbox::LocalGateway gateway{
        {.player = Sandbox::NewPlayer().Level(20).Finished("pillow_12").Has("energy_campaign", 500)}};
    MapSession game{data, gateway};

    void DrawFrames() {
        OpenWindow();
        game.Wait(2);
    }
};

} // namespace

SCENARIO(MapOfFourIslands) {
    Campaign campaign;
    auto& game = campaign.game;
    campaign.DrawFrames();
    game.Map().SetExhibitionIslandId("harbour"); // all four are in view from there
    MeasureLongestFrame(state, game, [&] { game.TapAndWait("HomeMapButton"); });
    EXPECT_EQ(game.world.Scenes().size(), 7u)
        << "Not all islands are loaded."; // and the hub, the map and the breakfast
    MeasureIdleFrames(state, game);
}

SCENARIO(Island) {
    Campaign campaign;
    auto& game = campaign.game;
    campaign.DrawFrames();
    MeasureLongestFrame(state, game, [&] { game.TapAndWait("PlayButton"); });
    EXPECT_TRUE(game.Map().IsOnIsland());
    game.Wait(2);
    MeasureIdleFrames(state, game);
}

/// The camera flies from the last island to the first, and those on the way load for the first time.
SCENARIO(IslandsStreamIn) {
    Campaign campaign;
    auto& game = campaign.game;
    campaign.DrawFrames();
    game.TapAndWait("HomeMapButton");
    const auto scenesBefore = game.world.Scenes().size();
    MeasureLongestFrame(state, game, [&] {
        for (int frame = 0; frame < 110; ++frame) game.Object("Sea/Rig").position.x -= 6, game.Frame();
    });
    EXPECT_GT(game.world.Scenes().size(), scenesBefore) << "No island was loaded.";
}

SCENARIO(Ending) {
    Campaign campaign;
    auto& game = campaign.game;
    game.TapAndWait("PlayButton");
    campaign.DrawFrames();
    game.ReturnFromBattle("breakfast_01", true);
    game.Wait(1);
    MeasureLongestFrame(state, game, [&] { game.WaitUntil("it ends", [&] { return !game.Find("Ending"); }); });
}

SCENARIO(TwentyReturnsToMain) {
    Campaign campaign;
    auto& game = campaign.game;
    const auto returnAndCountObjects = [&] {
        game.ReturnFromBattle("pillow_03", false);
        game.Wait(game.Arrival);
        int objects = 0;
        game.world.root().Visit([&](SceneObject&) { return ++objects; });
        return objects;
    };
    game.TapAndWait("PlayButton");
    const int objectsAtFirst = returnAndCountObjects();
    const auto scenesAtFirst = game.world.Scenes().size();
    int objects = 0;
    for (int round = 0; round < 20; ++round) objects = returnAndCountObjects();
    Report(state, "more objects", objects - objectsAtFirst, 0);
    Report(state, "more scenes", double(game.world.Scenes().size()) - scenesAtFirst, 0);
    game.LeaveFor(SceneNames::CombatHybrid);
    game.Wait(1);
    Report(state, "events subscribed in a battle", game.SubscribedMapEvents(), 0);
}

} // namespace Korvane::Client
