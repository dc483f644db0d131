#include "bench/Report.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "sandbox/GameData.h"
#include "sandbox/NewPlayer.h"
#include "sandbox/rules/dungeons/Replay.h"
#include "sandbox/rules/player/Heroes.h"

namespace Korvane::Sandbox {

struct RecordedBattle {
    StartedBattle Battle;
    Combat::Hybrid::CombatRecording Recording;
};

/// A strong team's victories in all dungeons.
static std::vector<RecordedBattle> RecordVictories(const GameData& data) {
    NewPlayer heroes;
    for (const auto* name : {"Fenna", "Bram", "Ugmar", "Ismene"}) heroes.Owns(name, {.level = 12, .tier = 2});
    const auto player = heroes.Create(data, 1);
    const auto team = GetTeamHeroes(player, player.Teams.front().Id);

    std::vector<RecordedBattle> victories;
    for (const auto& dungeon : data.Dungeons.GetAll()) {
        Combat::Hybrid::CombatManager manager(*data.Battles, *data.HybridControllers);
        const auto state = data.Battles->Create(dungeon, {team.begin(), team.end()}, 1);
        manager.Initialize(state);
        for (manager.EnsureTurnInProcess(); !state->IsCompleted(); manager.EnsureTurnInProcess())
            manager.Execute(Combat::Hybrid::AiInputStrategy().Execute(*state));
        if (state->Players.AllDead()) continue;
        auto& [battle, recording] = victories.emplace_back();
        battle.Context.DungeonId = dungeon->Id;
        battle.Context.Seed = 1;
        battle.Heroes = team;
        recording.Actions = Combat::Hybrid::GetCombatActions(*state);
    }
    return victories;
}

/// As the gateway does before it pays the loot.
static void VerifyBattles(benchmark::State& bench) {
    static const auto data = LoadGameData("sandbox/data");
    static const auto victories = RecordVictories(*data);
    std::size_t next = 0, actions = 0;
    for (auto _ : bench) {
        const auto& [battle, recording] = victories[next++ % victories.size()];
        Replay(*data, battle, recording);
        actions += recording.Actions.size();
    }
    Report(bench, "actions", benchmark::Counter(double(actions), benchmark::Counter::kIsRate),
           bench.threads() == 1 ? 700'000 : 3'440'000);
}
BENCHMARK(VerifyBattles);
BENCHMARK(VerifyBattles)->Threads(8)->UseRealTime();

} // namespace Korvane::Sandbox
