#include "bench/FrameMeter.h"
#include "tests/client/Navigator.h"
#include "tests/client/TutorialApp.h"

namespace Korvane::Client {
namespace {

/// The hub of a player to whom everything is open.
struct Hub : GameplayTest {
    Hub() {
        OpenWindow();
        Begin(GetPlayerForRoutes());
        Wait(2);
    }
};

/// The first opening of a screen in a run of the game, and then its frames at rest.
void MeasureScreen(benchmark::State& state, const Route& route) {
    Hub game;
    MeasureLongestFrame(state, game, [&] {
        for (const auto& path : route.taps) Navigator{game}.Tap(path), game.Wait(1);
    });
    EXPECT_EQ(Navigator::Topmost(), route.screen) << "The screen did not open.";
    MeasureIdleFrames(state, game);
}

const bool registered = std::ranges::all_of(GetRoutes(), [](const Route& route) {
    return RegisterScenario(std::string(NameOf(route.screen)), [&](auto& state) { MeasureScreen(state, route); });
});

} // namespace

/// A new installation, from the accepted terms into the story.
SCENARIO(TutorialOpens) {
    TutorialTest game;
    OpenWindow();
    game.Begin();
    MeasureLongestFrame(state, game, [&] { game.Wait(3); });
    MeasureFrames(state, game, [&] { game.Wait(2); });
}

SCENARIO(Hub) {
    Hub game;
    MeasureIdleFrames(state, game);
}

} // namespace Korvane::Client
