#include "bench/Allocations.h"
#include "engine/render/Screen.h"
#include "tests/client/combat_hud/HandTest.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

namespace Korvane::Client {

/// A battle of four heroes, before its first deal. With a height it draws every frame.
struct FullHand : HandTest {
    explicit FullHand(int windowHeight) {
        BeginIn({{"bbbb"}});
        if (windowHeight > 0) {
            SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
            Screen::Get().OpenWindow("Hand", {windowHeight * 16 / 9, windowHeight});
            Screen::Get().WarmUpShaders();
        }
        Enter("arena0", {"Bram", "Fenna", "Mogga", "Liss"});
    }
};

/// One of six cards is dragged to and fro across the hand.
static void FrameDuringADrag(benchmark::State& state) {
    FullHand battle(int(state.range()));
    battle.hand.WaitForMove();
    const vec2 right = battle.hand.PixelOf(0), left = battle.hand.PixelOf(5);
    battle.Touch(Touch::Phase::Began, right);
    {
        const CountAllocations count(state);
        for (int frame = 0; auto _ : state) {
            Input::Get().Report({0, Touch::Phase::Moved, glm::mix(left, right, std::abs(std::cos(++frame * 0.1f)))});
            battle.world.Frame(1 / 30.);
        }
    }
    state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}
BENCHMARK(FrameDuringADrag)->Arg(0)->Arg(720)->Iterations(90)->Unit(benchmark::kMillisecond);

/// From the start of the player's first turn until the hand takes input.
static void FirstDeal(benchmark::State& state) {
    FullHand battle(int(state.range()));
    battle.WaitFor("PlayerTurn");
    const double start = battle.world.time;
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state)
        while (!HandPlayer::CanAct()) {
            MainQueue::Current().WaitForWorkers();
            const auto begin = std::chrono::steady_clock::now();
            battle.Frame();
            longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - begin);
        }
    state.counters["longest frame in ms"] = longest.count();
    state.counters["game seconds"] = battle.world.time - start;
}
BENCHMARK(FirstDeal)->Arg(0)->Arg(720)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace Korvane::Client
