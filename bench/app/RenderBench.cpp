#include "app/Gallery.h"
#include "bench/Allocations.h"
#include "client/start/CoreInstaller.h"
#include "engine/assets/Content.h"
#include "engine/render/Screen.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

using namespace Engine;

/// Whole frames of a scene in a window of the given height, through SDL's offscreen driver. "Time" is the frame, "CPU"
/// the main thread's share of it: update, layout, draw list and submitting. With a software driver that share includes
/// the driver's vertex processing and binning.
static void DrawnFrame(benchmark::State& state, const char* folder, const char* scene) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    World world;
    Korvane::RegisterGallery();
    Korvane::Client::RegisterClient();
    auto& screen = Screen::Get();
    screen.OpenWindow(scene, {state.range() * 16 / 9, state.range()});
    screen.WarmUpShaders();
    Content::Get().OpenBundle(folder);
    world.LoadScene(scene);
    double longest = 0;
    for (int frame = 0; frame < 90; ++frame) {
        const auto begin = std::chrono::steady_clock::now();
        world.Frame(1 / 30.);
        const std::chrono::duration<double, std::milli> took = std::chrono::steady_clock::now() - begin;
        if (frame > 0) longest = std::max(longest, took.count()); // the first one loads the scene
    }
    state.counters["longest opening frame in ms"] = longest;
    {
        const CountAllocations count(state);
        for (auto _ : state) world.Frame(1 / 30.);
    }
    state.counters["draw calls"] = screen.statistics().drawCalls;
    state.counters["texture MB"] = screen.statistics().textureBytes / 1e6;
}
BENCHMARK_CAPTURE(DrawnFrame, Battle, "gallery/battle", "Screen")
    ->Arg(720)
    ->Arg(2160)
    ->Iterations(120)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawnFrame, Rendering, "scenes", "Rendering")
    ->Arg(720)
    ->Iterations(120)
    ->Unit(benchmark::kMillisecond);

/// Creating a context and drawing with every shader once. The first run fills the driver's shader cache.
static void ShaderWarmUp(benchmark::State& state) {
    const auto warmUp = [] {
        World world;
        Screen::Get().WarmUpShaders();
    };
    warmUp();
    for (auto _ : state) warmUp();
}
BENCHMARK(ShaderWarmUp)->Iterations(3)->Unit(benchmark::kMillisecond);
