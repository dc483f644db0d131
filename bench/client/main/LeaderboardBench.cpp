#include "bench/FrameMeter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/main/leaderboards/dialogs/LeaderboardPlayerEntry.h"
#include "tests/client/Game.h"

namespace Korvane::Client {

/// From the tap, whose frame fills the pool, until the last row has slid in.
SCENARIO(LeaderboardFills) {
    GameplayTest game;
    OpenWindow();
    game.Begin(Sandbox::NewPlayer().Level(4));
    game.Wait(2);
    MeasureLongestFrame(state, game, [&] {
        game.Tap("LeaderboardButton");
        game.Wait(2.5);
    });
    EXPECT_EQ(GetService<IUiService>().Current()->object().GetAllInChildren<LeaderboardPlayerEntry>().size(), 50u);
}

} // namespace Korvane::Client
