#include "tests/combat_engine/Battle.h"
#include "tests/common/FailureOf.h"

using namespace Korvane::Combat;

using ClassicBattle = Battle<Classic::CombatManager>;

static void Use(ClassicBattle& battle, const char* ability, const char* ally = "", const char* enemy = "") {
    Classic::CombatAction action{.AbilityId = AsGuid(ability)};
    if (*ally) action.SelectedCombatantIds = {battle.Id(ally), battle.Id(enemy)};
    battle.Engine.Execute(action);
}

static std::string Order(const CombatState& state) {
    std::string names;
    for (const auto* combatant : state.CurrentTurnOrder.Combatants) names += combatant->Character->Name;
    return names;
}

TEST(Classic, TheFastestGoFirstAndEqualsTakeTurns) {
    const std::tuple<std::vector<int>, std::vector<int>, const char*> cases[] = {
        {{5, 5, 3}, {5, 3, 3}, "AXBCYZ"}, {{7, 7}, {7, 7, 7}, "AXBYZ"}, {{1, 2, 3}, {4}, "XCBA"}};
    const char *const heroNames[] = {"A", "B", "C"}, *const enemyNames[] = {"X", "Y", "Z"};
    for (const auto& [heroes, enemies, expected] : cases) {
        SmallWorld world;
        for (std::size_t i = 0; i < heroes.size(); ++i) world.Hero(heroNames[i], {"Hit"}, "", heroes[i]);
        for (std::size_t i = 0; i < enemies.size(); ++i) world.Enemy(enemyNames[i], {"Hit"}, "", enemies[i]);
        world.AddDungeon("cave", {{enemyNames, enemyNames + enemies.size()}});
        ClassicBattle battle(world, "cave");
        battle.Engine.EnsureTurnInProcess();
        EXPECT_EQ(Order(*battle.State), expected);
    }
}

TEST(Classic, GoesThroughWavesToTheEnd) {
    SmallWorld world;
    world.Define("Storm", "hit(AllEnemies, 60)", {.Cooldown = 3, .Type = AbilityType::Landing});
    world.Define("Nap", "hit(SelectedEnemy, 40)", {.Cooldown = 2});
    world.Hero("A", {"Hit"}, "Storm", 90);
    world.Hero("B", {"Nap"}, "", 10);
    world.Enemy("X", {"Hit"});
    world.Enemy("Weak", {"Hit"});
    world.AddDungeon("cave", {{"Weak"}, {"X"}});
    ClassicBattle battle(world, "cave");
    battle.Set("Weak", Stat::Health, 50);

    // The landing ability ends the first wave, and is not ready again for the second.
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.Told(), "wave, A Storm, Weak -50, turn, wave ends, wave, turn");
    Use(battle, "Hit", "A", "X");
    Use(battle, "Hit", "X", "A");
    Use(battle, "Nap", "B", "X");
    EXPECT_EQ(battle.Told(), "A Hit, X -10, turn ends, turn, X Hit, A -10, turn ends, turn, B Nap, X -40, turn ends");

    // The dead are passed over. Who sleeps, or has no ability that is ready, gets a turn that ends at its start.
    battle.Set("A", Stat::Health, 0);
    battle.Set("X", Stat::Exhaustion, int(Exhaustion::Sleeping));
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.Told(), "turn, turn ends, turn, turn ends, turn, turn ends, turn");
    Use(battle, "Nap", "B", "X");
    battle.Set("X", Stat::Health, 1);
    battle.Set("A", Stat::Health, 1);
    Use(battle, "Hit", "A", "X");
    EXPECT_EQ(battle.Told(), "turn, A Hit, X -1, won");
    EXPECT_EQ(GetRating(*battle.State), 3);
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.Told(), "");
}

TEST(Classic, RefusesAndGoesOn) {
    SmallWorld world;
    world.Define("Later", "hit(SelectedEnemy, 10)", {.InitialCooldown = 1});
    world.Define("Broken", "hit(AllEnemies, 10); hit(SelectedEnemy, 10); Nonsense(1)");
    world.Hero("A", {"Hit", "Later", "Broken"});
    world.Enemy("X", {"Hit"});
    world.AddDungeon("cave", {{"X"}});

    Classic::CombatManager idle(world.States);
    EXPECT_EQ(FailureOf([&] { idle.Execute({}); }), "Can not execute actions before combat is initialized.");
    ClassicBattle battle(world, "cave");
    EXPECT_EQ(FailureOf([&] { battle.Engine.Initialize(battle.State); }), "Combat can only be initialized once.");

    const auto hero = battle.Id("A").ToString();
    EXPECT_EQ(FailureOf([&] { battle.Engine.Execute({}); }), "AbilityId cannot be empty.");
    EXPECT_EQ(FailureOf([&] { Use(battle, "Kick"); }),
              "Combatant with id " + hero + " does not have ability with id " + AsGuid("Kick").ToString() + ".");
    EXPECT_EQ(FailureOf([&] { Use(battle, "Later"); }),
              "Ability with id " + AsGuid("Later").ToString() + " is not ready to use.");
    EXPECT_EQ(FailureOf([&] { battle.Engine.StartTurn(); }), "Turn is already in process.");
    EXPECT_EQ(FailureOf([&] { battle.Engine.StartWave(); }), "Wave is already in process.");
    EXPECT_EQ(FailureOf([&] { Use(battle, "Broken", "A", "X"); }),
              "Controller Nonsense does not exist in CompositeAbilityNodeController.");

    // What the broken ability has done stays, unrecorded, with the next action.
    battle.Set("X", Stat::Health, 60);
    Use(battle, "Hit", "A", "X");
    const auto& recordings = GetRecorder<Classic::CombatAction>(*battle.State).Recordings();
    ASSERT_EQ(recordings.size(), 1u);
    EXPECT_EQ(recordings[0].ExecutionEvents.size(), 3u);
    EXPECT_EQ(recordings[0].NonExecutionEvents.size(), 1u);

    battle.Set("A", Stat::Health, 0);
    EXPECT_EQ(FailureOf([&] { Use(battle, "Hit"); }), "Cannot execute action: All players are dead.");
}

TEST(Classic, OtherPlayersHitOnce) {
    SmallWorld world;
    world.Hero("A", {"Hit"});
    world.Enemy("X", {"Hit"});
    world.AddDungeon("cave", {{"X"}});
    ClassicBattle battle(world, "cave");
    const auto hit = [&](int id, int amount) {
        battle.Engine.Execute({.MultiplayerAction = std::make_shared<MultiplayerAction>(MultiplayerAction{
                                   .Id = AsGuid(id), .CombatantId = battle.Id("X"), .Amount = amount})});
    };
    hit(1, -30);
    hit(2, 50);
    EXPECT_THROW(hit(1, -30), InvalidOperationException);
    EXPECT_EQ(battle.Told(), "X -30, X 30");
    hit(3, -200);
    EXPECT_EQ(battle.Told(), "X -100, won");
}
