#include "sandbox/GameData.h"
#include <benchmark/benchmark.h>

/// The game waits for it when it starts.
static void LoadGameData(benchmark::State& bench) {
    for (auto _ : bench) Korvane::Sandbox::LoadGameData("sandbox/data");
}
BENCHMARK(LoadGameData)->Unit(benchmark::kMillisecond);
