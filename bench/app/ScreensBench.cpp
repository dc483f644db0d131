#include "bench/FrameMeter.h"
#include "tests/client/Navigator.h"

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

SCENARIO(Hub) {
    Hub game;
    MeasureIdleFrames(state, game);
}

} // namespace Korvane::Client
