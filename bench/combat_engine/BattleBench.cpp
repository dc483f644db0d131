/*
 * Measures how fast the hybrid and the classic combat engines play complete battles without a
 * client. Both run through one template, which takes the manager, its AI and a factory, and
 * reports battles and actions per second.
 */
#include "bench/Report.h"
#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "tests/combat_engine/SampleAbilities.h"

using namespace Korvane::Combat;

/// Full battles, creation included, with the AI playing both sides.
template <class Manager, class Ai> static void Play(benchmark::State& bench, double budget, auto createManager) {
    SampleAbilities data;
    for (const auto* hero : {"Cook", "Archer", "Gardener", "Thief"}) data.AddHero(hero);
    data.AddDungeon("cellar", {{"Moth", "Frog", "Moth"}, {"Clock", "Seal"}, {"Ox", "Frog", "Clock"}}, 2);
    Ai ai;
    int seed = 0;
    std::size_t actions = 0;
    for (auto _ : bench) {
        // Seeds run 1, 2, 3 and so on, starting over with each call of this function, so the
        // battles differ from one another but repeat from run to run.
        const auto state = data.CreateBattle("cellar", ++seed);
        const std::unique_ptr<Manager> manager = createManager(data);
        manager->Initialize(state);
        // EnsureTurnInProcess runs before each check, so the AI is asked only when a turn is under
        // way and the battle is not over.
        for (manager->EnsureTurnInProcess(); !state->IsCompleted(); manager->EnsureTurnInProcess())
            manager->Execute(ai.Execute(*state));
        actions += GetRecorder<typename Manager::CombatAction>(*state).Actions().size();
    }
    bench.counters["battles"] = benchmark::Counter(double(bench.iterations()), benchmark::Counter::kIsRate);
    // A rate divides the total by the measured time: 3,000,000 actions in 2 seconds are reported
    // as 1,500,000.
    Report(bench, "actions", benchmark::Counter(double(actions), benchmark::Counter::kIsRate), budget);
}

static void HybridBattles(benchmark::State& bench) {
    Play<Hybrid::CombatManager, Hybrid::AiInputStrategy>(bench, 1'000'000, [](SampleAbilities& data) {
        return std::make_unique<Hybrid::CombatManager>(data.States, data.HybridControllers);
    });
}
static void ClassicBattles(benchmark::State& bench) {
    Play<Classic::CombatManager, Classic::AiInputStrategy>(
        bench, 1'200'000, [](SampleAbilities& data) { return std::make_unique<Classic::CombatManager>(data.States); });
}
BENCHMARK(HybridBattles);
BENCHMARK(ClassicBattles);
