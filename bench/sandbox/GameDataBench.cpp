#include "sandbox/GameData.h"
#include <benchmark/benchmark.h>

/// Part of the game's start-up time.
static void LoadGameData(benchmark::State& bench) {
    for (auto _ : bench) Korvane::Sandbox::LoadGameData("sandbox/data");
}
BENCHMARK(LoadGameData)->Unit(benchmark::kMillisecond);
