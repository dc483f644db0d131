#include "combat_engine/hybrid/AiInputStrategy.h"
#include "tests/combat_engine/Battle.h"

using namespace Korvane::Combat;

namespace {

/// Cards stand in the tests as owner, ability and level: "A Hit 1".
struct HybridBattle : Battle<Hybrid::CombatManager> {
    /// Begins the player's turn. The draws count through the normal abilities of all heroes.
    explicit HybridBattle(GameData& data, std::deque<int> draws = {}) : Battle(data, "cave", data.HybridControllers) {
        Listen(Engine.CardGained, [this](const auto& args) { Events.push_back("+" + Name(args.Card)); });
        Listen(Engine.CardLost,
               [this](const auto& args) { Events.push_back("-" + Name(args.Card) + " " + ToText(args.Reason)); });
        Listen(Engine.CardMerged, [this](const auto& args) { Events.push_back("merged " + Name(args.NewCard)); });
        Listen(Engine.UltimateMeterChanged, [this](const auto& args) {
            Events.push_back(args.Target->Character->Name + " meter " + std::to_string(args.CurrentCharge));
        });
        StartTurn(std::move(draws));
    }

    void StartTurn(std::deque<int> draws = {}) {
        Random().Values = std::move(draws);
        Engine.EnsureTurnInProcess();
    }

    std::vector<Hybrid::Card>& Hand() { return State->CurrentTurnOrder.CurrentTeam->Hand; }
    std::string Name(const Hybrid::Card& card) {
        const auto& owner = GetCombatant(*State->CurrentTurnOrder.CurrentTeam, card);
        return owner.Character->Name + " " + card.Ability->Name + " " + std::to_string(card.Level);
    }
    std::string Cards() {
        std::vector<std::string> names;
        for (const auto& card : Hand()) names.push_back(Name(card));
        return JoinToString(names, ", ");
    }
    /// Plays the card at that place of the hand.
    void Play(std::size_t place, const char* ally = "A", const char* enemy = "X") {
        Engine.Execute({.CardId = Hand().at(place).Id, .SelectedCombatantIds = {{Id(ally), Id(enemy)}}});
    }
    void Move(std::size_t place, int to) { Engine.Execute({.CardId = Hand().at(place).Id, .Position = to}); }
    void Pass() { Engine.Execute({}); }
};

/// The heroes A and B against X, and again against X.
struct Cards : testing::Test {
    SmallWorld World;
    Cards() {
        World.Define("Rest", "Heal(Self, 1)");
        World.Define("Great", "hit(SelectedEnemy, 50)", {.Type = AbilityType::Special});
        World.Hero("A", {"Hit", "Rest", "Great"});
        World.Hero("B", {"Hit", "Rest"});
        World.Enemy("X", {"Hit"});
        World.AddDungeon("cave", {{"X"}, {"X"}});
    }
};

} // namespace

TEST_F(Cards, AreDrawnForEverybodyAndMerge) {
    HybridBattle battle(World, {0, 1, 0, 1}); // the last one is B's, who has no card yet
    EXPECT_EQ(battle.Told(), "wave, +A Hit 1, +A Rest 1, +A Hit 1, +B Rest 1, turn");
    EXPECT_EQ(battle.Hand()[0].Id, AsGuid(1));
    EXPECT_EQ(battle.Random().Draws, 4);

    battle.Play(1);
    EXPECT_EQ(battle.Told(), "-A Rest 1 CardPlayed, merged A Hit 2, A meter 1, A Rest, A 0");
    battle.Move(1, 0);
    EXPECT_EQ(battle.Told(), "turn ends");
    EXPECT_EQ(battle.State->Players.Hand[1].Id, AsGuid(5));

    // The enemy has but one ability: its hand is full when it holds one card of each level.
    battle.StartTurn();
    EXPECT_EQ(battle.Cards(), "X Hit 3, X Hit 2, X Hit 1");
    EXPECT_EQ(battle.State->CurrentTurnOrder.CurrentTeam->Moves, 1);
    battle.Pass();
    battle.StartTurn({0, 1});
    EXPECT_EQ(battle.Cards(), "B Rest 1, A Hit 2, A Hit 1, A Rest 1");
}

TEST_F(Cards, StayInTheHandWhenRefused) {
    World.Define("Rest", "Heal(Self, 1)", {.InitialCooldown = 1});
    HybridBattle battle(World, {0, 1, 0, 1});
    ASSERT_EQ(battle.Cards(), "A Hit 1, A Rest 1, A Hit 1, B Rest 1");
    battle.Set("B", Stat::Exhaustion, int(Exhaustion::Stunned));

    EXPECT_THROW(battle.Play(1), ArgumentException); // not ready; without it the other two would merge
    EXPECT_THROW(battle.Play(3), InvalidOperationException);
    EXPECT_THROW(battle.Engine.Execute({.CardId = AsGuid(99)}), ArgumentException);
    EXPECT_THROW(battle.Engine.Execute({.CardId = AsGuid(99), .Position = 0}), InvalidOperationException);
    EXPECT_THROW(battle.Move(1, 4), IndexOutOfRangeException);
    EXPECT_THROW(battle.Move(1, -1), IndexOutOfRangeException);
    EXPECT_EQ(battle.Told(), "");
    EXPECT_EQ(battle.Cards(), "A Hit 1, A Rest 1, A Hit 1, B Rest 1");
    EXPECT_EQ(battle.State->Players.Moves, 2);
    EXPECT_EQ(battle["A"].UltimateCharge, 0);
}

TEST_F(Cards, BringSpecialAbilitiesWhenTheMeterIsFull) {
    HybridBattle battle(World, {0, 0, 2, 3});
    ASSERT_EQ(battle.Cards(), "A Hit 2, B Hit 1, B Rest 2, B Rest 1");
    battle["A"].UltimateCharge = 4;
    battle.Told();
    battle.Play(0);
    EXPECT_EQ(battle.Told(), "-A Hit 2 CardPlayed, A meter 5, A Hit, X -10");
    battle.Pass();
    battle.StartTurn();
    battle.Pass();
    battle.Told();
    battle.StartTurn();
    EXPECT_EQ(battle.Told(), "A meter 0, +A Great 1, turn");
    battle.Play(3);
    EXPECT_EQ(battle.Told(), "-A Great 1 CardPlayed, A Great, X -50");
}

TEST_F(Cards, LeaveWithTheDeadAndInAReshuffle) {
    World.Define("Shuffle", "Reshuffle(1, 2, 1)");
    World.Hero("C", {"Shuffle"});
    HybridBattle battle(World, {0, 2, 4, 0, 3});
    ASSERT_EQ(battle.Cards(), "A Hit 1, B Hit 1, C Shuffle 1, A Hit 1, B Rest 1");
    battle.Set("B", Stat::Health, 0);
    battle.Random().Values = {0, 0, 1, 1, 2, 3, 0, 2}; // card, level, card, level, …
    battle.Play(2);
    EXPECT_EQ(battle.Told(), "-C Shuffle 1 CardPlayed, C meter 1, C Shuffle, -A Hit 1 Reshuffle, -B Hit 1 Reshuffle, "
                             "-A Hit 1 Reshuffle, -B Rest 1 Reshuffle, +A Hit 1, +A Rest 2, +C Shuffle 3, +A Hit 2");
}

TEST_F(Cards, EndTheTurnWithTheWaveAndTheBattleWithTheTeam) {
    World.Define("Plague", "DamageOverTime(AllEnemies, 200, Default, 0, 3, Plague)");
    World.Enemy("X", {"Plague"});
    HybridBattle battle(World, {0, 1, 2, 3});
    battle.Set("X", Stat::Health, 10);
    battle.Play(0);
    EXPECT_EQ(battle.Told(), "-A Hit 1 CardPlayed, A meter 1, A Hit, X -10, wave ends");
    battle.StartTurn();
    EXPECT_EQ(battle.State->CurrentTurnOrder.CurrentTeam, &battle.State->Players);
    battle.Pass();
    battle.StartTurn();
    battle.Play(0, "X", "A");
    battle.Told();
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.Told(), "A -100, B -100, -A Rest 1 CharacterDied, -B Hit 1 CharacterDied, "
                             "-B Rest 2 CharacterDied, -B Rest 1 CharacterDied, turn, lost");
}

TEST_F(Cards, AreNotReshuffledWhileAWaveStarts) {
    World.Define("Shuffle", "Reshuffle(1, 2, 1)", {.Type = AbilityType::Landing});
    World.Hero("C", {"Hit"}, "Shuffle");
    Battle<Hybrid::CombatManager> battle(World, "cave", World.HybridControllers);
    EXPECT_THROW(battle.Engine.EnsureTurnInProcess(), ArgumentNullException);
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.Told(), "wave, C Shuffle, turn");
}
