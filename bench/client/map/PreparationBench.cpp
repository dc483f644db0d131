#include "client/heroes/rewards/RewardsViewState.h"
#include "client/presentation/studio/PhotoStudio.h"
#include "engine/render/Screen.h"
#include "tests/client/map/DungeonUiTest.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Korvane::Client;

namespace {

/// A player with a full team and two more heroes, in the hub. `drawn`: every frame is drawn at 1280 x 720.
struct Session : DungeonUiTest {
    explicit Session(bool drawn) {
        Begin(Sandbox::NewPlayer().Owns("Drubb").Owns("Tilly").Owns("Ugmar"));
        GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
        if (!drawn) return;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Preparation", {1280, 720});
        Screen::Get().WarmUpShaders();
        Wait(0.5);
    }
    void TestBody() override {}

    void OpenAndClose(UiId id, const AnyUiState& state = {}) {
        auto& screen = GetService<IUiService>().CreateAndShow(id, state);
        Wait(0.3);
        screen.Close();
        Wait(0.3);
    }
    int CountObjects() {
        int objects = 0;
        world.root().Visit([&](SceneObject&) { return ++objects; });
        return objects;
    }
};

/// Argument 0: update and layout alone. Argument 1: drawn, where "CPU" is the main thread's share.
void PreparationFrame(benchmark::State& state) {
    Session game(state.range());
    game.Open(UiId::BattlePreparation, "meadow_01");
    for (auto _ : state) game.world.Frame(1 / 30.);
    if (state.range()) state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}
BENCHMARK(PreparationFrame)->Arg(0)->Arg(1)->Iterations(120)->Unit(benchmark::kMillisecond);

/// The frames of the first opening, which loads the four portraits.
void PreparationOpens(benchmark::State& state) {
    Session game(state.range());
    double longest = 0;
    for (auto _ : state) {
        MainQueue::Current().WaitForWorkers();
        const auto begin = std::chrono::steady_clock::now();
        if (!game.IsOpen(UiId::BattlePreparation)) GetService<IUiService>().CreateAndShow(UiId::BattlePreparation);
        game.world.Frame(1 / 30.);
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
        longest = std::max(longest, took.count());
    }
    state.counters["longest frame in ms"] = longest;
}
BENCHMARK(PreparationOpens)->Arg(0)->Arg(1)->Iterations(30)->Unit(benchmark::kMillisecond);

/// No counter may be above 0.
void PreparationAndRewardsReopen(benchmark::State& state) {
    Session game(true);
    const auto openBoth = [&] {
        game.OpenAndClose(UiId::BattlePreparation);
        game.OpenAndClose(UiId::RewardsScreen, RewardsViewState{.Rewards = {{"currency_soft", 9}}, .ShowChest = true});
    };
    const auto studios = [&] { return double(game.world.FindAll<PhotoStudio>().size()); };
    openBoth();
    const double objectsAtFirst = game.CountObjects(), studiosAtFirst = studios();
    const auto texturesAtFirst = Screen::Get().statistics();
    for (auto _ : state) openBoth();
    const auto textures = Screen::Get().statistics();
    state.counters["more objects"] = game.CountObjects() - objectsAtFirst;
    state.counters["more studios"] = studios() - studiosAtFirst;
    state.counters["more textures"] = double(textures.textures) - texturesAtFirst.textures;
    state.counters["more texture bytes"] = double(textures.textureBytes) - texturesAtFirst.textureBytes;
}
BENCHMARK(PreparationAndRewardsReopen)->Iterations(50)->Unit(benchmark::kMillisecond);

} // namespace
