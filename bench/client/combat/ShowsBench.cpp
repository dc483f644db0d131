#include "client/presentation/effects/InstantiatableEffect.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/render/Screen.h"
#include "tests/client/combat/BattlefieldTest.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Korvane::Client;

namespace {

struct UltimateBattle : BattlefieldTest {
    void TestBody() override {}
    /// Returns in the first frame of the ultimate.
    void BeginUltimate() {
        WaitForTurn();
        EndTurn();
        WaitForTurn();
        Play(Hero(0), "A Hundred Needles");
        WaitUntil("it begins", [&] { return ViewOf(Hero(0)).Components().TimelineChooser->Director().playing(); });
    }
};

/// The frames of the heaviest ultimate's second cast on four targets: twelve projectiles with trails and particles.
/// Argument 0: update and layout alone. Argument 1: drawn at 1280 x 720, where "CPU" is the main thread's share.
void UltimateFrame(benchmark::State& state) {
    UltimateBattle battle;
    battle.BeginIn({{"OOOO"}});
    battle.Enter("arena0", {"Fenna", "Bram", "Mogga", "Drubb"});
    UltimateBattle::SetStat(battle.Hero(0), Stat::Attack, 5);
    battle.BeginUltimate();
    const auto effects = battle.world.FindAll<InstantiatableEffect>().size();
    battle.BeginUltimate();
    if (state.range()) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Ultimate", {1280, 720});
        Screen::Get().WarmUpShaders();
    }
    int drawCalls = 0;
    for (auto _ : state) {
        battle.world.Frame(1 / 30.);
        if (state.range()) drawCalls = std::max<int>(drawCalls, Screen::Get().statistics().drawCalls);
    }
    state.counters["most draw calls"] = drawCalls;
    state.counters["new effect objects"] = double(battle.world.FindAll<InstantiatableEffect>().size() - effects);
}
BENCHMARK(UltimateFrame)->Arg(0)->Arg(1)->Iterations(88)->Unit(benchmark::kMillisecond);

} // namespace
