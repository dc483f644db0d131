#include "tests/combat_engine/Battle.h"
#include "tests/common/ErrorMessageOf.h"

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

TEST(Classic, TurnOrderIsBySpeedWithAlternatingTies) {
    const std::tuple<std::vector<int>, std::vector<int>, const char*> cases[] = {
        {{5, 5, 3}, {5, 3, 3}, "AXBCYZ"}, {{7, 7}, {7, 7, 7}, "AXBYZ"}, {{1, 2, 3}, {4}, "XCBA"}};
    const char *const heroNames[] = {"A", "B", "C"}, *const enemyNames[] = {"X", "Y", "Z"};
    for (const auto& [heroes, enemies, expected] : cases) {
        SimpleGameData data;
        for (std::size_t i = 0; i < heroes.size(); ++i) data.Hero(heroNames[i], {"Hit"}, "", heroes[i]);
        for (std::size_t i = 0; i < enemies.size(); ++i) data.Enemy(enemyNames[i], {"Hit"}, "", enemies[i]);
        data.AddDungeon("cave", {{enemyNames, enemyNames + enemies.size()}});
        ClassicBattle battle(data, "cave");
        battle.Engine.EnsureTurnInProcess();
        EXPECT_EQ(Order(*battle.State), expected);
    }
}

TEST(Classic, PlaysAllWavesToVictory) {
    SimpleGameData data;
    data.Define("Storm", "hit(AllEnemies, 60)", {.Cooldown = 3, .Type = AbilityType::Landing});
    data.Define("Nap", "hit(SelectedEnemy, 40)", {.Cooldown = 2});
    data.Hero("A", {"Hit"}, "Storm", 90);
    data.Hero("B", {"Nap"}, "", 10);
    data.Enemy("X", {"Hit"});
    data.Enemy("Weak", {"Hit"});
    data.AddDungeon("cave", {{"Weak"}, {"X"}});
    ClassicBattle battle(data, "cave");
    battle.Set("Weak", Stat::Health, 50);

    // The landing ability ends the first wave, and is not ready again for the second.
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "wave, A Storm, Weak -50, turn, wave ends, wave, turn");
    Use(battle, "Hit", "A", "X");
    Use(battle, "Hit", "X", "A");
    Use(battle, "Nap", "B", "X");
    EXPECT_EQ(battle.TakeEvents(),
              "A Hit, X -10, turn ends, turn, X Hit, A -10, turn ends, turn, B Nap, X -40, turn ends");

    // The dead are passed over. Who sleeps, or has no ability that is ready, gets a turn that ends at its start.
    battle.Set("A", Stat::Health, 0);
    battle.Set("X", Stat::Exhaustion, int(Exhaustion::Sleeping));
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "turn, turn ends, turn, turn ends, turn, turn ends, turn");
    Use(battle, "Nap", "B", "X");
    battle.Set("X", Stat::Health, 1);
    battle.Set("A", Stat::Health, 1);
    Use(battle, "Hit", "A", "X");
    EXPECT_EQ(battle.TakeEvents(), "turn, A Hit, X -1, won");
    EXPECT_EQ(GetRating(*battle.State), 3);
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "");
}

TEST(Classic, EachFallenHeroCostsAStarButNotTheLast) {
    SimpleGameData data;
    for (const auto* hero : {"A", "B", "C", "D"}) data.Hero(hero, {"Hit"});
    data.Enemy("X", {"Hit"});
    data.AddDungeon("cave", {{"X"}});
    ClassicBattle battle(data, "cave");
    for (const auto& [fallen, stars] : {std::pair("A", 2), {"B", 1}, {"C", 1}}) {
        battle.Set(fallen, Stat::Health, 0);
        EXPECT_EQ(GetRating(*battle.State), stars) << fallen;
    }
}

TEST(Classic, RejectsInvalidCalls) {
    SimpleGameData data;
    data.Define("Later", "hit(SelectedEnemy, 10)", {.InitialCooldown = 1});
    data.Define("Broken", "hit(AllEnemies, 10); hit(SelectedEnemy, 10); Nonsense(1)");
    data.Hero("A", {"Hit", "Later", "Broken"});
    data.Enemy("X", {"Hit"});
    data.AddDungeon("cave", {{"X"}});

    Classic::CombatManager idle(data.States);
    EXPECT_EQ(ErrorMessageOf([&] { idle.Execute({}); }), "Can not execute actions before combat is initialized.");
    ClassicBattle battle(data, "cave");
    EXPECT_EQ(ErrorMessageOf([&] { battle.Engine.Initialize(battle.State); }), "Combat can only be initialized once.");

    const auto hero = battle.Id("A").ToString();
    EXPECT_EQ(ErrorMessageOf([&] { battle.Engine.Execute({}); }), "AbilityId cannot be empty.");
    EXPECT_EQ(ErrorMessageOf([&] { Use(battle, "Kick"); }),
              "Combatant with id " + hero + " does not have ability with id " + AsGuid("Kick").ToString() + ".");
    EXPECT_EQ(ErrorMessageOf([&] { Use(battle, "Later"); }),
              "Ability with id " + AsGuid("Later").ToString() + " is not ready to use.");
    EXPECT_EQ(ErrorMessageOf([&] { battle.Engine.StartTurn(); }), "Turn is already in process.");
    EXPECT_EQ(ErrorMessageOf([&] { battle.Engine.StartWave(); }), "Wave is already in process.");
    EXPECT_EQ(ErrorMessageOf([&] { Use(battle, "Broken", "A", "X"); }),
              "Controller Nonsense does not exist in CompositeAbilityNodeController.");

    battle.Set("A", Stat::Health, 0);
    EXPECT_EQ(ErrorMessageOf([&] { Use(battle, "Hit"); }), "Cannot execute action: All players are dead.");
}

TEST(Classic, ChangesOfAFailedActionAreRecordedWithTheNext) {
    SimpleGameData data;
    data.Define("Broken", "hit(AllEnemies, 10); hit(SelectedEnemy, 10); Nonsense(1)");
    data.Hero("A", {"Hit", "Broken"});
    data.Enemy("X", {"Hit"});
    data.AddDungeon("cave", {{"X"}});
    ClassicBattle battle(data, "cave");
    EXPECT_THROW(Use(battle, "Broken", "A", "X"), ArgumentException);

    // The next action carries what the broken ability has done, and what has changed since.
    battle.Set("X", Stat::Health, 60);
    Use(battle, "Hit", "A", "X");
    const auto& recorder = GetRecorder<Classic::CombatAction>(*battle.State);
    EXPECT_EQ(recorder.Actions().size(), 1u);
    EXPECT_EQ(recorder.ExecutionEvents(0).size(), 4u);
    EXPECT_TRUE(recorder.NonExecutionEvents(0).empty());
    battle.Set("X", Stat::Health, 60);
    EXPECT_EQ(recorder.NonExecutionEvents(1).size(), 1u);
}

/// Another player's hit on an enemy.
static void HitFromOutside(ClassicBattle& battle, int id, const char* enemy, int amount) {
    const MultiplayerAction hit{.Id = AsGuid(id), .CombatantId = battle.Id(enemy), .Amount = amount};
    battle.Engine.Execute({.MultiplayerAction = std::make_shared<MultiplayerAction>(hit)});
}

TEST(Classic, MultiplayerActionIsAppliedOnce) {
    SimpleGameData data;
    data.Hero("A", {"Hit"});
    data.Enemy("X", {"Hit"});
    data.AddDungeon("cave", {{"X"}});
    ClassicBattle battle(data, "cave");
    HitFromOutside(battle, 1, "X", -30);
    HitFromOutside(battle, 2, "X", 50);
    EXPECT_THROW(HitFromOutside(battle, 1, "X", -30), InvalidOperationException);
    EXPECT_EQ(battle.TakeEvents(), "X -30, X 30");
    HitFromOutside(battle, 3, "X", -200);
    EXPECT_EQ(battle.TakeEvents(), "X -100, won");
}

TEST(Classic, NextWaveStartsWhenAnotherPlayerCompletesOneDuringATurn) {
    SimpleGameData data;
    data.Hero("A", {"Hit"});
    data.Enemy("X", {"Hit"});
    data.Enemy("Y", {"Hit"});
    data.AddDungeon("cave", {{"X"}, {"Y"}});
    ClassicBattle battle(data, "cave");
    battle.Engine.EnsureTurnInProcess();
    HitFromOutside(battle, 1, "X", -100);
    EXPECT_EQ(battle.TakeEvents(), "wave, turn, X -100, wave ends");
    battle.Engine.EnsureTurnInProcess();
    Use(battle, "Hit", "A", "Y");
    EXPECT_EQ(battle.TakeEvents(), "wave, turn, A Hit, Y -10, turn ends");
}

TEST(Classic, CombatantWhoseReadyAbilitiesNeedCardsIsSkipped) {
    SimpleGameData data;
    data.Define("Shuffle", "Reshuffle(1, 1, 1)");
    data.Hero("A", {"Hit"});
    data.Enemy("X", {"Shuffle"}, "", 90);
    data.AddDungeon("cave", {{"X"}});
    ClassicBattle battle(data, "cave");
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "wave, turn, turn ends, turn");
}
