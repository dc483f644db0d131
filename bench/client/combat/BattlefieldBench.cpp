#include "bench/Allocations.h"
#include "engine/render/Screen.h"
#include "tests/client/combat/BattlefieldTest.h"
#include <SDL2/SDL_hints.h>
#include <benchmark/benchmark.h>

namespace Korvane::Client {

/// The real app in a battle. With a height it draws every frame, through SDL's offscreen driver.
struct Battlefield : BattlefieldTest {
    Battlefield(const char* waves, int windowHeight) {
        BeginIn({{waves}});
        if (windowHeight == 0) return;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        Screen::Get().OpenWindow("Battlefield", {windowHeight * 16 / 9, windowHeight});
        Screen::Get().WarmUpShaders();
    }
    void EnterWithFourHeroes() {
        Enter("arena0", {"Bram", "Fenna", "Ugmar", "Ismene"});
        WaitForTurn();
    }
};

/// Four against four with three icons each. Without a window this is the game's own work, except for the draw list.
static void FrameWithEightFighters(benchmark::State& state) {
    Battlefield battle("OAFS", int(state.range()));
    battle.EnterWithFourHeroes();
    for (const auto* combatant : CombatantsOnField(battle.State()))
        for (const auto* id : {"Itch", "Soup", "AttackUp"}) GetPresentation(*combatant).ShowBuff(id, 1);
    battle.Wait(1);
    {
        const CountAllocations count(state);
        for (auto _ : state) battle.world.Frame(1 / 30.);
    }
    state.counters["draw calls"] = Screen::Get().statistics().drawCalls;
}
BENCHMARK(FrameWithEightFighters)->Arg(0)->Arg(720)->Iterations(90)->Unit(benchmark::kMillisecond);

/// From the last blow of a wave to the first turn against four new enemies.
static void RoomChange(benchmark::State& state) {
    Battlefield battle("b/OAFS", int(state.range()));
    battle.EnterWithFourHeroes();
    BattlefieldTest::SetStat(battle.Enemy(0), Stat::Health, 1);
    battle.Play(battle.Hero(1), "Solid Thwack");
    std::chrono::duration<double, std::milli> longest{};
    for (auto _ : state)
        while (!BattlefieldTest::Model().CanPlayCard) {
            MainQueue::Current().WaitForWorkers();
            const auto begin = std::chrono::steady_clock::now();
            battle.Frame();
            longest = std::max<decltype(longest)>(longest, std::chrono::steady_clock::now() - begin);
        }
    state.counters["longest frame in ms"] = longest.count();
}
BENCHMARK(RoomChange)->Arg(0)->Arg(720)->Iterations(1)->Unit(benchmark::kMillisecond);

/// How the textures grow from the first to the last of fifty short battles.
static void FiftyBattles(benchmark::State& state) {
    Battlefield battle("O", 72);
    std::vector<Screen::Statistics> after;
    for (auto _ : state) {
        battle.Enter("arena0");
        battle.WaitForTurn();
        battle.Play(battle.Hero(1), "Solid Thwack");
        battle.WaitForTurn();
        battle.Leave();
        after.push_back(Screen::Get().statistics());
    }
    state.counters["textures after the first"] = after.front().textures;
    state.counters["after the tenth"] = after.at(9).textures;
    state.counters["after the last"] = after.back().textures;
}
BENCHMARK(FiftyBattles)->Iterations(50)->Unit(benchmark::kMillisecond);

} // namespace Korvane::Client
