#include "combat_engine/abilities/nodes/NodeKind.h"
#include "combat_engine/classic/CombatManager.h"
#include "combat_engine/hybrid/AiInputStrategy.h"
#include "combat_engine/hybrid/CombatManager.h"
#include "tests/combat_engine/Battle.h"
#include "tests/combat_engine/SampleAbilities.h"
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <map>
#include <random>
#include <set>

using namespace Korvane::Combat;

/// Serializes all rule-relevant state, for comparison.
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

/// Two waves with numbers that can be worked out by hand.
struct HandCalculatedData : SimpleGameData {
    HandCalculatedData() {
        Define("Hello", "t = Targets(AllAllies); ModifySpeedOverTime(t, 10, 2, Speed, Buff);"
                        "ModifySpiritOverTime(t, 5, 2, Spirit, Buff)");
        Define("Poke", "DamageOverTime(SelectedEnemy, 6, Default, 0, 2, Burn); hit(SelectedEnemy, atk × @p)");
        Define("Rage", "Amplify(Self, Amplify, 3, Buff, 25); Shieldforce(Self, Force, 3, Buff, 50);"
                       "LifeSteal(Self, Steal, 3, Buff, 50); ModifyCriticalOverTime(Self, 100, 2, Critical, Buff);"
                       "ModifyAttackOverTime(Self, 4, 2, Attack, Buff); ModifyStat(Self, -50, Health, Relative, false);"
                       "shield(Self, 10)");
        Define("Slam", "t = foes; hit(t, atk + CountStatusEffects(t, Debuff) × 2)");
        Define("Choose", "r = RandomTargets(foes, 1, Unique); c = CombineTargets(r, SelectedEnemy, Or);"
                         "if Condition(CountTargets(c), RandomValue(0, 10), GreaterThan, All):"
                         "hit(r, Measures(CombatantStat(c, Health, Absolute), Highest) × 0.25)");
        Define("Cry", "TriggerAbility(TargetsFilter(AllAllies, Self, true), Song, Buff)");
        Define("Slap", "hit(SelectedEnemy, atk)");
        Define("Guard", "Counterattack(Self, Counterattack, 2, Buff); Evade(Self, Evade, 2, Buff, 50);"
                        "Absorb(Self, Absorb, 2, Buff, 50); shield(Self, 8)");
        Define("Bless",
               "HealOverTime(AllAllies, spi, 1, Soup); Heal(TargetExtreme(AllAllies, Health, LowestValue, 1), 10)");
        Define("Doom", "hit(AllEnemies, 60)");
        Define("Curse", "MuteAbilities(SelectedEnemy, Silence, 1, true, false, false);"
                        "ModifyHealFactorOverTime(SelectedEnemy, -0.5, 2, HealDown, Debuff); stun(SelectedEnemy)");
        Define("Howl", "RemoveActiveEffects(AllEnemies, Buff, Amplify, 0, All); taunt");

        const auto add = [this](const char* name, CharacterColor color, Stats stats,
                                const std::vector<const char*>& abilities, const char* landing = "") {
            AddCharacter({.Name = name, .BaseStats = stats, .BaseColor = color}, abilities, landing);
        };
        using enum CharacterColor;
        add("Ann", Red, {.Health = 200, .Attack = 20, .Spirit = 10, .Speed = 90},
            {"Poke", "Rage", "Slam", "Choose", "Cry"}, "Hello");
        add("Bob", Green, {.Health = 200, .Attack = 10, .Spirit = 20, .Speed = 80}, {"Slap", "Guard", "Bless", "Doom"});
        add("Xo", Green, {.Health = 100, .Attack = 10, .Speed = 70}, {"Slap", "Curse"});
        add("Yva", Blue, {.Health = 100, .Attack = 10, .Speed = 85}, {"Slap"});
        add("Zed", Purple, {.Health = 50, .Speed = 60}, {"Howl"});
        AddHero("Ann");
        AddHero("Bob");
        AddDungeon("inn", {{"Xo"}, {"Yva", "Zed"}});
    }
};

TEST(Replay, ClassicBattleMatchesHandCalculatedValues) {
    struct Step {
        const char *Actor, *Ability, *Enemy, *Stats; // as they are after each change
        std::deque<int> Rolls = {};
    };
    const Step steps[] = {
        {"Ann", "Poke", "Xo", "Ann Speed 100, Bob Speed 90, Ann Spirit 15, Bob Spirit 25, Xo Health 80"},
        {"Bob", "Guard", "Xo", "Bob Shield 8"},
        // Burns, is halved, stopped by the shield and answered.
        {"Xo", "Slap", "Bob", "Xo Health 68, Bob Shield 3, Bob Health 200, Xo Health 58"},
        {"Ann", "Rage", "Xo",
         "Ann Critical 100, Ann Attack 24, Ann Health 150, Ann Shield 10, Ann Speed 90, Ann Spirit 10"},
        {"Bob", "Bless", "Xo", "Ann Health 160, Bob Speed 80, Bob Spirit 20"},
        // The burn's 12 have grown with Ann: + 6 buffs x 25 %, + half the shield = 35. Half of it heals her.
        {"Xo", "Curse", "Bob", "Ann Health 177.5, Xo Health 23, Bob HealFactor 0.5, Bob Exhaustion 3"},
        // 24, doubled by colour and again as critical, + 5 buffs x 25 %, + half the shield = 221.
        {"Ann", "Slam", "Xo", "Ann Health 200, Ann Health 200, Xo Health 0"},
        // A quarter of 100, halved by colour, critical, + 5 buffs x 25 %, + half the shield = 61.25.
        {"Ann",
         "Choose",
         "Zed",
         "Ann Speed 100, Bob Speed 90, Ann Spirit 15, Bob Spirit 25, Ann Health 200, Yva Health 38.75, "
         "Ann Critical 0, Ann Attack 20",
         {0, 1}},
        {"Yva", "Slap", "Bob", "Bob Shield 0, Bob Health 198, Yva Health 28.75"},
        // Bob is stunned: his turn ends at its start.
        {"Zed", "Howl", "Bob", "Bob Health 200, Bob Exhaustion 0, Zed TargetConstraint 1"},
        {"Ann", "Cry", "Zed", "Zed Health 40, Ann Speed 90, Ann Spirit 10"},
        {"Yva", "Slap", "Ann", "Ann Shield 0, Ann Health 190"},
        {"Bob", "Doom", "Zed",
         "Yva Health 0, Zed Health 0, Bob Speed 80, Bob Spirit 20, Bob HealFactor 1, Bob Exhaustion 0"},
    };

    HandCalculatedData data;
    Battle<Classic::CombatManager> battle(data, "inn"), again(data, "inn");
    std::vector<std::string> changes;
    battle.Listen(battle.Engine.StatsModified, [&](const StatsModifiedEventArgs& args) {
        changes.push_back(args.Target->Character->Name + " " + ToText(args.Stat) + " " + ToText(args.CurrentValue));
    });
    for (const auto& step : steps) {
        SCOPED_TRACE(step.Ability);
        battle.Engine.EnsureTurnInProcess();
        ASSERT_EQ(battle.State->CurrentTurnOrder.CurrentCombatant->Character->Name, step.Actor);
        for (auto* each : {&battle, &again}) each->Random().Values = step.Rolls;
        battle.Engine.Execute({.AbilityId = AsGuid(step.Ability),
                               .SelectedCombatantIds = {{battle.Id(step.Actor), battle.Id(step.Enemy)}}});
        EXPECT_EQ(JoinToString(std::exchange(changes, {}), ", "), step.Stats);
        again.Engine.Execute(Classic::GetCombatActions(*battle.State).back());
        EXPECT_EQ(Describe(*again.State), Describe(*battle.State));
    }
    EXPECT_TRUE(battle.State->Dungeon.IsCompleted());
}

TEST(Replay, RandomHybridBattlesAreDeterministic) {
    SampleAbilities data;
    std::set<std::string_view> used;
    for (const auto& ability : data.Abilities.GetAll())
        for (const auto& node : ability->Nodes) used.insert(node.Controller);
    for (const auto& kinds : AllNodes())
        for (const auto& kind : kinds) EXPECT_TRUE(used.contains(kind.Name)) << kind.Name << " is in no SampleAbility";

    std::mt19937 random(1);
    const auto pick = [&](std::size_t count) { return int(random() % count); };
    std::map<std::string_view, int> seen;
    Guid digest;
    for (int battle = 0; battle < 1000; ++battle) {
        data.Team.clear();
        const int level = 1 + pick(4), first = pick(8), heroes = 2 + pick(3);
        for (int i = 0; i < heroes; ++i) data.AddHero(SampleAbilities::Heroes[(first + i * 3) % 8]);
        std::vector<std::vector<const char*>> waves(std::size_t(1 + pick(3)));
        for (auto& wave : waves)
            for (int enemies = 1 + pick(4); enemies > 0; --enemies) wave.push_back(SampleAbilities::Enemies[pick(6)]);
        const auto dungeon = "dungeon " + std::to_string(battle);
        data.AddDungeon(dungeon, waves, level);

        const auto play = [&](auto choose) {
            auto state = data.CreateBattle(dungeon, battle);
            Hybrid::CombatManager manager(data.States, data.HybridControllers);
            const auto lost = manager.CardLost.Subscribe([&](const auto& args) { ++seen[NameOf(args.Reason)]; });
            const auto merged = manager.CardMerged.Subscribe([&](const auto&) { ++seen["Merged"]; });
            manager.Initialize(state);
            for (manager.EnsureTurnInProcess(); !state->IsCompleted(); manager.EnsureTurnInProcess())
                manager.Execute(choose(*state));
            return state;
        };
        const auto state = play([&](const CombatState& state) -> Hybrid::CombatAction {
            const auto& hand = state.CurrentTurnOrder.CurrentTeam->Hand;
            if (hand.empty() || pick(8)) return Hybrid::AiInputStrategy().Execute(state);
            const auto& moved = hand[std::size_t(pick(hand.size()))];
            return {.CardId = moved.Id, .Position = pick(hand.size())};
        });
        const auto recorded = Hybrid::GetCombatActions(*state);
        const auto again = play([next = recorded.begin()](const CombatState&) mutable { return *next++; });

        const auto end = Describe(*state);
        ASSERT_EQ(Describe(*again), end) << dungeon;
        digest = GuidExtensions::Hash(digest.ToString() + end);
        ++seen[state->Players.AllDead() ? "Defeat" : "Victory"];
    }
    for (const auto* what : {"Merged", "CardPlayed", "CharacterDied", "Reshuffle", "Defeat", "Victory"})
        EXPECT_GT(seen[what], 100) << what;
    // Must be the same for every build and machine. It changes with the rules and with the sample data.
    EXPECT_EQ(digest.ToString(), "8180636b-97b8-5751-b113-b6c5a7a1a2fb");
}
