#include "combat_engine/hybrid/AiInputStrategy.h"
#include "tests/combat_engine/Battle.h"

using namespace Korvane::Combat;

namespace {

/// Cards are written as owner, ability and level: "A Hit 1".
struct HybridBattle : Battle<Hybrid::CombatManager> {
    /// Starts the player's turn. Each draw is an index into the Active abilities of all heroes.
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
        return card.Owner->Character->Name + " " + card.Ability->Name + " " + std::to_string(card.Level);
    }
    std::string Cards() {
        std::vector<std::string> names;
        for (const auto& card : Hand()) names.push_back(Name(card));
        return JoinToString(names, ", ");
    }
    /// Plays the card at that index of the hand.
    void Play(std::size_t index, const char* ally = "A", const char* enemy = "X") {
        Engine.Execute({.CardId = Hand().at(index).Id, .SelectedCombatantIds = {{Id(ally), Id(enemy)}}});
    }
    void Move(std::size_t index, int to) { Engine.Execute({.CardId = Hand().at(index).Id, .Position = to}); }
    void Pass() { Engine.Execute({}); }
};

/// The heroes A and B against X, and again against X.
struct Cards : testing::Test {
    SimpleGameData Data;
    Cards() {
        Data.Define("Rest", "Heal(Self, 1)");
        Data.Define("Great", "hit(SelectedEnemy, 50)", {.Type = AbilityType::Special});
        Data.Hero("A", {"Hit", "Rest", "Great"});
        Data.Hero("B", {"Hit", "Rest"});
        Data.Enemy("X", {"Hit"});
        Data.AddDungeon("cave", {{"X"}, {"X"}});
    }
};

} // namespace

TEST_F(Cards, FirstHandHasACardForEveryHero) {
    HybridBattle battle(Data, {0, 1, 0, 1}); // the last one is B's, who has no card yet
    EXPECT_EQ(battle.TakeEvents(), "wave, +A Hit 1, +A Rest 1, +A Hit 1, +B Rest 1, turn");
    EXPECT_EQ(battle.Hand()[0].Id, AsGuid(1));
    EXPECT_EQ(battle.Random().Draws, 4);
}

TEST_F(Cards, MergeWhenEqualOnesBecomeAdjacent) {
    HybridBattle battle(Data, {0, 1, 0, 1});
    battle.TakeEvents();

    battle.Play(1);
    EXPECT_EQ(battle.TakeEvents(), "-A Rest 1 CardPlayed, merged A Hit 2, A meter 1, A Rest, A 0");
    battle.Move(1, 0);
    EXPECT_EQ(battle.TakeEvents(), "turn ends");
    EXPECT_EQ(battle.State->Players.Hand[1].Id, AsGuid(5));

    // The enemy has but one ability: its hand is full when it holds one card of each level.
    battle.StartTurn();
    EXPECT_EQ(battle.Cards(), "X Hit 3, X Hit 2, X Hit 1");
    EXPECT_EQ(battle.State->CurrentTurnOrder.CurrentTeam->Moves, 1);
    battle.Pass();
    battle.StartTurn({0, 1});
    EXPECT_EQ(battle.Cards(), "B Rest 1, A Hit 2, A Hit 1, A Rest 1");
}

TEST_F(Cards, RejectedActionChangesNothing) {
    Data.Define("Rest", "Heal(Self, 1)", {.InitialCooldown = 1});
    HybridBattle battle(Data, {0, 1, 0, 1});
    ASSERT_EQ(battle.Cards(), "A Hit 1, A Rest 1, A Hit 1, B Rest 1");
    battle.Set("B", Stat::Exhaustion, int(Exhaustion::Stunned));

    EXPECT_THROW(battle.Play(1), ArgumentException); // not ready; without it the other two would merge
    EXPECT_THROW(battle.Play(3), InvalidOperationException);
    EXPECT_THROW(battle.Engine.Execute({.CardId = AsGuid(99)}), ArgumentException);
    EXPECT_THROW(battle.Engine.Execute({.CardId = AsGuid(99), .Position = 0}), InvalidOperationException);
    EXPECT_THROW(battle.Move(1, 4), IndexOutOfRangeException);
    EXPECT_THROW(battle.Move(1, -1), IndexOutOfRangeException);
    EXPECT_EQ(battle.TakeEvents(), "");
    EXPECT_EQ(battle.Cards(), "A Hit 1, A Rest 1, A Hit 1, B Rest 1");
    EXPECT_EQ(battle.State->Players.Moves, 2);
    EXPECT_EQ(battle["A"].UltimateCharge, 0);
}

TEST_F(Cards, FullMeterDrawsTheSpecialCard) {
    HybridBattle battle(Data, {0, 0, 2, 3});
    ASSERT_EQ(battle.Cards(), "A Hit 2, B Hit 1, B Rest 2, B Rest 1");
    battle["A"].UltimateCharge = 4;
    battle.TakeEvents();
    battle.Play(0);
    EXPECT_EQ(battle.TakeEvents(), "-A Hit 2 CardPlayed, A meter 5, A Hit, X -10");
    battle.Pass();
    battle.StartTurn();
    battle.Pass();
    battle.TakeEvents();
    battle.StartTurn();
    EXPECT_EQ(battle.TakeEvents(), "A meter 0, +A Great 1, turn");
    battle.Play(3);
    EXPECT_EQ(battle.TakeEvents(), "-A Great 1 CardPlayed, A Great, X -50");
}

TEST_F(Cards, ReshuffleRedrawsTheHandForLivingHeroes) {
    Data.Define("Shuffle", "Reshuffle(1, 2, 1)");
    Data.Hero("C", {"Shuffle"});
    HybridBattle battle(Data, {0, 2, 4, 0, 3});
    ASSERT_EQ(battle.Cards(), "A Hit 1, B Hit 1, C Shuffle 1, A Hit 1, B Rest 1");
    battle.Set("B", Stat::Health, 0);
    battle.Random().Values = {0, 0, 1, 1, 2, 3, 0, 2}; // card, level, card, level, …
    battle.Play(2);
    EXPECT_EQ(battle.TakeEvents(),
              "-C Shuffle 1 CardPlayed, C meter 1, C Shuffle, -A Hit 1 Reshuffle, -B Hit 1 Reshuffle, "
              "-A Hit 1 Reshuffle, -B Rest 1 Reshuffle, +A Hit 1, +A Rest 2, +C Shuffle 3, +A Hit 2");
}

TEST_F(Cards, AnotherManagerCanContinueTheBattle) {
    Hybrid::CombatManager next(Data.States, Data.HybridControllers);
    std::vector<Guid> gained;
    const auto cards = next.CardGained.Subscribe([&](const auto& args) { gained.push_back(args.Card.Id); });
    int changes = 0;
    const auto stats = next.StatsModified.Subscribe([&](const auto&) { ++changes; });
    std::shared_ptr<CombatState> state;
    {
        HybridBattle battle(Data, {0, 1, 0, 1});
        state = battle.State;
        next.Initialize(state);
    }
    next.EnsureTurnInProcess();
    EXPECT_EQ(gained.at(0), AsGuid(5));
    next.Execute(Hybrid::AiInputStrategy().Execute(*state));
    EXPECT_GT(changes, 0);
}

TEST_F(Cards, CompletingAWaveEndsTheTurn) {
    HybridBattle battle(Data, {0, 1, 2, 3});
    battle.Set("X", Stat::Health, 10);
    battle.Play(0);
    EXPECT_EQ(battle.TakeEvents(), "-A Hit 1 CardPlayed, A meter 1, A Hit, X -10, wave ends");
    battle.StartTurn();
    EXPECT_EQ(battle.State->CurrentTurnOrder.CurrentTeam, &battle.State->Players);
}

TEST_F(Cards, BattleIsLostWhenTheTeamDiesAtTheStartOfItsTurn) {
    Data.Define("Plague", "DamageOverTime(AllEnemies, 200, Default, 0, 3, Plague)");
    Data.Enemy("X", {"Plague"});
    HybridBattle battle(Data, {0, 1, 2, 3});
    battle.Set("X", Stat::Health, 10);
    battle.Play(0); // ends the first wave
    battle.StartTurn();

    battle.Pass();
    battle.StartTurn();
    battle.Play(0, "X", "A");
    battle.TakeEvents();
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "A -100, B -100, -A Rest 1 CharacterDied, -B Hit 1 CharacterDied, "
                                   "-B Rest 2 CharacterDied, -B Rest 1 CharacterDied, turn, lost");
}

TEST_F(Cards, AreNotReshuffledWhileAWaveStarts) {
    Data.Define("Shuffle", "Reshuffle(1, 2, 1)", {.Type = AbilityType::Landing});
    Data.Hero("C", {"Hit"}, "Shuffle");
    Battle<Hybrid::CombatManager> battle(Data, "cave", Data.HybridControllers);
    EXPECT_THROW(battle.Engine.EnsureTurnInProcess(), ArgumentNullException);
    battle.Engine.EnsureTurnInProcess();
    EXPECT_EQ(battle.TakeEvents(), "wave, C Shuffle, turn");
}

TEST_F(Cards, EndlessHandIsRefused) {
    Data.Config.CardDrawSettings->ExtraCardsPerHero = 5'000'000;
    Hybrid::CombatManager manager(Data.States, Data.HybridControllers);
    EXPECT_THROW(manager.Initialize(Data.CreateBattle("cave")), ArgumentOutOfRangeException);
}

TEST_F(Cards, BattleWithoutDrawSettingsLeavesItsStateAlone) {
    Data.Config.CardDrawSettings.reset();
    const auto state = Data.CreateBattle("cave");
    Hybrid::CombatManager manager(Data.States, Data.HybridControllers);
    EXPECT_THROW(manager.Initialize(state), ArgumentNullException);
    auto& hero = state->Players.Combatants[0];
    StatusEffectState cause;
    cause.Target = &hero;
    EXPECT_EQ(hero.CurrentStats.ModifyStat(cause, Stat::Health, -10), 90);
}
