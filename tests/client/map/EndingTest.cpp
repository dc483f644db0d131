#include "client/map/labyrinth/LabyrinthService.h"
#include "tests/client/map/LastBattle.h"
#include "tests/client/map/labyrinth/MapSession.h"

namespace Korvane::Client {
using Sandbox::LocalGateway, Sandbox::NewPlayer;

struct EndingTest : DungeonUiTest {};

TEST_F(EndingTest, StoryEndsBeforeTheStarsOfItsLastBattle) {
    WinLastBattle(*this);
    HandPlayer{*this}.LeaveEndScreens();
    WaitFor("Ending");
    SetScreenSize({960, 540});
    Wait(1); // until nothing covers it
    double seconds = 0;
    for (; Find("Ending") && seconds < 60; seconds += 1) {
        EXPECT_FALSE(IsOpen(UiId::StarCounterOverlay));
        EXPECT_FALSE(Sees("IslandMapButton"));
        AddToStrip();
        Wait(1);
    }
    EXPECT_GT(seconds, 15);
    EXPECT_LT(seconds, 30);
    WaitFor(UiId::StarCounterOverlay);
    See("Awake");
    AddToStrip();
    SaveStrip("ending");
}

struct EndingSkippedTest : ServicesTest {};

TEST_F(EndingSkippedTest, TapsLeadThroughItAndItIsToldOnce) {
    const LocalGateway gateway{{.player = NewPlayer().Finished("pillow_12")}};
    {
        MapSession game{data, gateway};
        game.TapAndWait("PlayButton");
        game.ReturnFromBattle("breakfast_01", true);
        game.Wait(1); // until nothing covers it
        for (int taps = 0; taps < 5; ++taps) game.Tap("Skip", 0.3);
        EXPECT_FALSE(game.Find("Ending"));
        game.WaitFor(UiId::StarCounterOverlay);
        game.WaitFor("IslandMapButton");

        game.ReturnFromBattle("breakfast_01", true, 0); // won again
        EXPECT_FALSE(game.Find("Ending"));
        game.WaitFor("IslandMapButton");
    }
    const LocalGateway other{{.player = NewPlayer().Finished("pillow_12")}};
    const TempFolder save;
    {
        MapSession game{save, other};
        game.TapAndWait("PlayButton");
        game.ReturnFromBattle("breakfast_01", true);
        game.WaitFor("Ending"); // and the player closes the game
    }
    MapSession game{save, other};
    EXPECT_FALSE(game.Find("Ending"));
    EXPECT_TRUE(game.IsShown("Sun/Awake"));
    EXPECT_FALSE(game.IsShown("Sun/Asleep"));
}

} // namespace Korvane::Client
