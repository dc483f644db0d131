#include "engine/render/Screen.h"
#include "tests/client/store/ShopTest.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Korvane;
using namespace Korvane::Client;

namespace {

/// A player in the hub. `drawn`: every frame is drawn at 1280 x 720.
struct ShopSession : ShopTest {
    explicit ShopSession(bool drawn) {
        Begin(NewPlayer().Level(10));
        if (!drawn) return;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Shop", {1280, 720});
        Screen::Get().WarmUpShaders();
        Wait(0.5);
    }
    void TestBody() override {}
};

/// The frames of a first opening. Argument 0: update and layout alone. Argument 1: drawn.
void MeasureOpening(benchmark::State& state, UiId screen, const char* button) {
    ShopSession game(state.range());
    const auto opener = ShopTest::In(UiId::MainScreen, button).Get<Button>();
    bool isFirstFrame = true;
    double longest = 0;
    for (auto _ : state) {
        MainQueue::Current().WaitForWorkers();
        const auto begin = std::chrono::steady_clock::now();
        if (std::exchange(isFirstFrame, false)) opener->Click();
        game.world.Frame(1 / 30.);
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
        longest = std::max(longest, took.count());
    }
    if (!game.ui().GetById(screen)) state.SkipWithError("The screen did not open.");
    state.counters["longest frame in ms"] = longest;
}

void ShopOpens(benchmark::State& state) { MeasureOpening(state, UiId::ShopScreen, "ShopButton"); }
BENCHMARK(ShopOpens)->Arg(0)->Arg(1)->Iterations(30)->Unit(benchmark::kMillisecond);

void BattlePassOpens(benchmark::State& state) { MeasureOpening(state, UiId::BattlePass, "PassButton"); }
BENCHMARK(BattlePassOpens)->Arg(0)->Arg(1)->Iterations(30)->Unit(benchmark::kMillisecond);

/// From the first stall to the last.
void ShopScrolls(benchmark::State& state) {
    ShopSession game(state.range());
    game.OpenShop("Pass");
    auto& stalls = ShopTest::In(UiId::ShopScreen, "Stalls");
    for (auto _ : state) {
        stalls.position.x -= 120;
        game.world.Frame(1 / 30.);
    }
    if (state.range()) state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}
BENCHMARK(ShopScrolls)->Arg(0)->Arg(1)->Iterations(60)->Unit(benchmark::kMillisecond);

} // namespace
