#include "combat_engine/classic/AiInputStrategy.h"
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "tests/combat_engine/Menagerie.h"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <random>

using namespace Korvane::Combat;

/// All that a battle's rules can tell apart, as text.
static std::string Describe(CombatState& state) {
    std::string text =
        fmt::format("wave {} next draw {}\n", state.Dungeon.CurrentWaveIndex, state.Random->Next(0, 1 << 30));
    const auto describe = [&](TeamState& team) {
        for (const auto& card : team.Hand) text += fmt::format("{} {}; ", card.Id.ToString(), card.Level);
        text += fmt::format("{} moves\n", team.Moves);
        for (auto& fighter : team.Combatants) {
            for (const auto stat : ValuesOf<Stat>()) text += fighter.CurrentStats.Get(stat).ToString() + " ";
            text += fmt::format("meter {} ", fighter.UltimateCharge);
            for (const auto& ability : fighter.ActiveAbilities)
                text += fmt::format("{}{} ", ability.CurrentCooldown, ability.IsMuted ? "m" : "");
            for (const auto& effect : fighter.StatusEffects)
                text += fmt::format("{} {}/{} {}; ", effect->AssetsId, effect->CurrentDuration, effect->Duration,
                                    effect->IsRemoved);
            text += "\n";
        }
    };
    describe(state.Players);
    for (auto& wave : state.Dungeon.AllWaves) describe(wave.Npcs);
    return text;
}

/// Plays a battle to its end, each time with the action that `choose` gives.
template <class Manager> static void Play(Manager& manager, CombatState& state, auto choose) {
    for (manager.EnsureTurnInProcess(); !state.IsCompleted(); manager.EnsureTurnInProcess())
        manager.Execute(choose(state));
}

TEST(Replay, RandomHybridDungeonsRepeat) {
    Menagerie data;
    std::mt19937 random(1);
    const auto pick = [&](int count) { return int(random() % unsigned(count)); };
    int actions = 0, won = 0;
    for (int battle = 0; battle < 1000; ++battle) {
        data.Team.clear();
        const int level = 1 + pick(4), first = pick(8);
        for (int i = 0, heroes = 2 + pick(3); i < heroes; ++i) data.AddHero(Menagerie::Heroes[(first + i * 3) % 8]);
        std::vector<std::vector<const char*>> waves(1 + pick(3));
        for (auto& wave : waves)
            for (int i = 0, enemies = 1 + pick(4); i < enemies; ++i) wave.push_back(Menagerie::Enemies[pick(6)]);
        const auto dungeon = "dungeon " + std::to_string(battle);
        data.AddDungeon(dungeon, waves, level);

        const auto state = data.CreateBattle(dungeon, battle);
        Hybrid::CombatManager manager(data.States, data.HybridControllers);
        manager.Initialize(state);
        Hybrid::AiInputStrategy ai;
        Play(manager, *state, [&](const CombatState&) -> Hybrid::CombatAction {
            const auto& hand = state->CurrentTurnOrder.CurrentTeam->Hand;
            if (!hand.empty() && pick(8) == 0)
                return {.CardId = hand[std::size_t(pick(int(hand.size())))].Id, .Position = pick(int(hand.size()))};
            return ai.Execute(*state);
        });

        const auto recorded = Hybrid::GetCombatActions(*state);
        actions += int(recorded.size());
        won += state->Dungeon.IsCompleted();
        const auto again = data.CreateBattle(dungeon, battle);
        Hybrid::CombatManager replay(data.States, data.HybridControllers);
        replay.Initialize(again);
        Play(replay, *again, [next = recorded.begin()](const CombatState&) mutable { return *next++; });
        ASSERT_EQ(Describe(*again), Describe(*state)) << dungeon;
    }
    printf("%d actions, %d won\n", actions, won);
}
