#include "combat_engine/recording/CombatResult.h"
#include "tests/sandbox/Session.h"
#include <benchmark/benchmark.h>
#include <sched.h>

namespace Korvane::Sandbox {

// Client and server share one core, so their rates are those of both together.

struct OnOneCore {
    cpu_set_t all;
    OnOneCore() {
        sched_getaffinity(0, sizeof all, &all);
        cpu_set_t one;
        CPU_ZERO(&one);
        CPU_SET(sched_getcpu(), &one);
        sched_setaffinity(0, sizeof one, &one);
    }
    ~OnOneCore() { sched_setaffinity(0, sizeof all, &all); }
};

static void Count(benchmark::State& bench, const char* what) {
    bench.counters[what] = benchmark::Counter(double(bench.iterations()), benchmark::Counter::kIsRate);
}

static void Read(benchmark::State& bench, const char* request) {
    const OnOneCore pinned;
    const LocalGateway gateway;
    Session session(gateway);
    for (auto _ : bench)
        if (!session.Send(request).starts_with("200")) bench.SkipWithError("refused");
    Count(bench, "requests");
}
BENCHMARK_CAPTURE(Read, profile, "GET player/profile")->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(Read, resources, "GET player/resources")->MeasureProcessCPUTime();
BENCHMARK_CAPTURE(Read, dungeons, "GET dungeons")->MeasureProcessCPUTime();

/// From the request to the result in the player's file. Playing the battles doesn't count.
static void ResolveBattles(benchmark::State& bench) {
    const OnOneCore pinned;
    const TempFolder folder;
    const LocalGateway gateway{
        {.stateFile = folder.path / "player", .player = NewPlayer().Has("energy_campaign", 1'000'000)}};
    const Session session(gateway);
    const auto& battles = session.client.Combat();
    const auto team = session.client.PlayerTeam().Get().front()->Id;
    for (auto _ : bench) {
        bench.PauseTiming();
        const auto recording = session.Play(battles.Start({{.DungeonId = "tutorial"}, team}));
        bench.ResumeTiming();
        battles.Resolve(recording);
    }
    Count(bench, "battles");
}
BENCHMARK(ResolveBattles)->UseRealTime();

} // namespace Korvane::Sandbox
