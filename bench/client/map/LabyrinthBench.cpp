#include "tests/client/map/labyrinth/MapSession.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Korvane::Client;

namespace {

/// A player who has finished the campaign, so every node has its stars and every road is drawn.
struct Campaign {
    const TempFolder data;
    const Sandbox::LocalGateway gateway{{.player = Sandbox::NewPlayer().Level(20).Finished("pillow_12")}};
    MapSession game{data, gateway};

    explicit Campaign(bool drawn) {
        if (!drawn) return;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Map", {1280, 720});
        Screen::Get().WarmUpShaders();
        game.Wait(1);
    }
};

/// Argument 0: update and layout alone. Argument 1: drawn at 1280 x 720, where "CPU" is the main thread's share.
void RunFrames(benchmark::State& state, MapSession& game) {
    for (auto _ : state) game.world.Frame(1 / 30.);
    if (state.range()) state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}

void MapFrame(benchmark::State& state) {
    Campaign campaign(state.range());
    auto& game = campaign.game;
    game.Map().SetExhibitionIslandId("harbour"); // all four islands are in view from there
    game.TapAndWait("HomeMapButton");
    if (game.world.Scenes().size() != 6) state.SkipWithError("not all islands are loaded");
    RunFrames(state, game);
}
BENCHMARK(MapFrame)->Arg(0)->Arg(1)->Iterations(120)->Unit(benchmark::kMillisecond);

void IslandFrame(benchmark::State& state) {
    Campaign campaign(state.range());
    campaign.game.TapAndWait("PlayButton");
    if (!campaign.game.Map().IsOnIsland()) state.SkipWithError("the island was not entered");
    RunFrames(state, campaign.game);
}
BENCHMARK(IslandFrame)->Arg(0)->Arg(1)->Iterations(120)->Unit(benchmark::kMillisecond);

/// The camera flies from the last island to the first, and those on the way load for the first time.
void IslandsStreamIn(benchmark::State& state) {
    Campaign campaign(state.range());
    auto& game = campaign.game;
    const auto scenesBefore = game.world.Scenes().size();
    game.TapAndWait("HomeMapButton");
    double longest = 0;
    for (auto _ : state) {
        game.Object("Sea/Rig").position.x -= 6;
        MainQueue::Current().WaitForWorkers();
        const auto begin = std::chrono::steady_clock::now();
        game.world.Frame(1 / 30.);
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
        longest = std::max(longest, took.count());
    }
    state.counters["longest frame in ms"] = longest;
    state.counters["islands loaded"] = game.world.Scenes().size() - scenesBefore;
}
BENCHMARK(IslandsStreamIn)->Arg(0)->Arg(1)->Iterations(110)->Unit(benchmark::kMillisecond);

/// Every counter must be 0.
void ReturnToMain(benchmark::State& state) {
    Campaign campaign(false);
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
    for (auto _ : state) objects = returnAndCountObjects();
    state.counters["more objects"] = objects - objectsAtFirst;
    state.counters["more scenes"] = double(game.world.Scenes().size()) - scenesAtFirst;
    game.LeaveFor(SceneNames::CombatHybrid);
    game.Wait(1);
    state.counters["events still subscribed in a battle"] = game.SubscribedMapEvents();
}
BENCHMARK(ReturnToMain)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace
