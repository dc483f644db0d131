#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/presentation/post_effects/BloomRenderFeature.h"
#include "client/presentation/studio/PhotoStudioView.h"
#include "engine/render/Screen.h"
#include "tests/client/Game.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

namespace Korvane::Client {

/// The whole game on its battle preparation, with four heroes.
struct PreparedGame : GameplayTest {
    PreparedGame() {
        Begin(Sandbox::NewPlayer().Owns("Drubb"));
        GetService<GlobalStateService>().CurrentDungeonIdState.Update("meadow_01");
        GetService<IUiService>().CreateAndShow(UiId::BattlePreparation);
        Wait(1);
    }

    /// Whole frames at 1280 x 720, drawn through SDL's offscreen driver.
    void Measure(benchmark::State& state) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        auto& screen = Screen::Get();
        screen.OpenWindow("Benchmark", {1280, 720});
        screen.WarmUpShaders();
        Wait(1);
        for (auto _ : state) Frame();
        state.counters["draw calls"] = screen.statistics().drawCalls;
    }
};

/// The argument is whether the four studios are shown.
static void PreparationFrame(benchmark::State& state) {
    PreparedGame game;
    for (const auto& view : game.world.FindAll<PhotoStudioView>()) view->Show(state.range());
    game.Measure(state);
}
BENCHMARK(PreparationFrame)->Arg(0)->Arg(1)->Iterations(60)->Unit(benchmark::kMillisecond);

/// The argument is whether bloom is on.
static void BattleFrame(benchmark::State& state) {
    PreparedGame game;
    game.Tap("Ready");
    game.Wait(8);
    for (const auto& bloom : game.world.FindAll<BloomRenderFeature>()) bloom->SetEnabled(state.range());
    game.Measure(state);
}
BENCHMARK(BattleFrame)->Arg(0)->Arg(1)->Iterations(60)->Unit(benchmark::kMillisecond);

} // namespace Korvane::Client
