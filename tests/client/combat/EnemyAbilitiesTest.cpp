#include "combat_engine/hybrid/HandController.h"
#include "tests/client/combat/BattlefieldTest.h"

namespace Korvane::Client {
using Combat::CombatantState;
using testing::Contains, testing::Not;

/// What enemies do that outlasts their own turn, in the game's real data.
struct EnemyAbilitiesTest : BattlefieldTest {
    void BeginAgainst(const char* enemies, const std::vector<std::string>& team = {"Bram", "Fenna", "Drubb"}) {
        BeginIn({{enemies}});
        Enter("arena0", team);
        WaitForTurn();
        for (auto* fighter : CombatantsOnField(State())) SetStat(*fighter, Stat::Critical, 0);
    }
    void EnemyPlays(const char* ability) {
        EndTurn(ability);
        WaitForTurn();
    }
    /// Of all heroes' health.
    FixedPoint LossBy(const char* ability) {
        const auto getHealth = [&] {
            FixedPoint health;
            for (const auto& hero : State().Players.Combatants) health += hero.Health();
            return health;
        };
        const auto health = getHealth();
        EnemyPlays(ability);
        return health - getHealth();
    }
    static bool Shows(const CombatantState& fighter, const char* effect) {
        return GetPresentation(fighter).Buffs().contains(effect);
    }
    int Play(CombatantState& hero, const char* ability, const CombatantState& victim) {
        const auto health = victim.Health();
        BattlefieldTest::Play(hero, ability);
        WaitForTurn();
        return int(health - victim.Health());
    }

    const GameDataScope gameData;
};

TEST_F(EnemyAbilitiesTest, ToastPopsUpUnlessAllOfItHasFallen) {
    BeginAgainst("tt");
    SetStat(Enemy(1), Stat::Health, 1);
    Play(Hero(2), "Wide Sweep", Enemy(1));
    Wait(1);
    EXPECT_FALSE(BarOf(Enemy(1)).object().active());
    EnemyPlays("Pop Up");
    EXPECT_EQ(Enemy(1).HealthAsPercentage(), FixedPoint::Half);
    EXPECT_TRUE(GetPresentation(Enemy(1)).IsVisible());
    EXPECT_TRUE(BarOf(Enemy(1)).object().active());
}

TEST_F(EnemyAbilitiesTest, ToastStandsUpWithLessThanOneHealth) {
    BeginAgainst("tt");
    const_cast<FixedPoint&>(Enemy(1).CurrentStats.InitialStats.Health) = 1; // after ten revivals, it gets as little
    SetStat(Enemy(1), Stat::Health, 1);
    Play(Hero(2), "Wide Sweep", Enemy(1));
    EnemyPlays("Pop Up");
    EXPECT_NE(MotionOf(Enemy(1)), "Death");
}

TEST_F(EnemyAbilitiesTest, KettleWhistlesInTheTurnAfterItHasGatheredSteam) {
    BeginAgainst("K");
    const auto countHurt = [&] {
        return std::ranges::count_if(State().Players.Combatants, [](auto& it) { return it.HealthAsPercentage() < 1; });
    };
    EnemyPlays("Come to the Boil");
    EXPECT_TRUE(Shows(Enemy(0), "Steaming"));
    EXPECT_EQ(countHurt(), 0);
    EnemyPlays("");
    EnemyPlays("Come to the Boil"); // it has cooled down, and begins again
    EXPECT_EQ(countHurt(), 0);
    EnemyPlays("Come to the Boil");
    EXPECT_FALSE(Shows(Enemy(0), "Steaming"));
    EXPECT_EQ(countHurt(), 3);
}

TEST_F(EnemyAbilitiesTest, PillowReturnsTheFirstBlowAndFeelsTheSecond) {
    BeginAgainst("P");
    EnemyPlays("Soft Landing");
    EXPECT_TRUE(Shows(Enemy(0), "PlumpedUp"));
    const auto health = Hero(0).Health();
    EXPECT_EQ(Play(Hero(0), "Solid Thwack", Enemy(0)), 0);
    EXPECT_LT(Hero(0).Health(), health);
    EXPECT_FALSE(Shows(Enemy(0), "PlumpedUp"));
    EXPECT_GT(Play(Hero(0), "Solid Thwack", Enemy(0)), 0);
}

TEST_F(EnemyAbilitiesTest, PillowAnswersACounterattackWithoutASecondAttack) {
    BeginAgainst("P", {"Orlo", "Fenna"});
    auto &orlo = Hero(0), &fenna = Hero(1);
    EnemyPlays("Soft Landing");
    const auto health = fenna.Health();
    EnemyPlays("Soft Landing");
    const auto blow = health - fenna.Health();
    BattlefieldTest::Play(orlo, "Prickly Mood");
    WaitForTurn();
    EnemyPlays("Soft Landing");
    EXPECT_EQ(health - fenna.Health(), blow + blow);
    EXPECT_FALSE(Shows(Enemy(0), "PlumpedUp"));
}

TEST_F(EnemyAbilitiesTest, SheepCountTogetherAndSendTheStrongestHeroToSleep) {
    BeginAgainst("CC");
    SetStat(Hero(2), Stat::Attack, 999);
    EnemyPlays("Next, Please");
    EXPECT_TRUE(Shows(Enemy(1), "Counting"));
    EnemyPlays("Next, Please");
    EnemyPlays(""); // and they are at one again, as the icon says
    EXPECT_EQ(BarOf(Enemy(1)).object().Find("Turns")->Get<Label>()->text, "1");
    EnemyPlays("Next, Please");
    EXPECT_FALSE(Hero(2).IsSleeping());
    EnemyPlays("Next, Please");
    EXPECT_TRUE(Hero(2).IsSleeping() && !Hero(0).IsSleeping());
    EXPECT_FALSE(Shows(Enemy(1), "Counting"));
}

TEST_F(EnemyAbilitiesTest, GullKeepsWhatHelpedAHero) {
    BeginAgainst("G");
    auto &drubb = Hero(2), &gull = Enemy(0);
    EnemyPlays("Finders Keepers"); // and finds nothing
    EXPECT_FALSE(Shows(gull, "AttackUp"));
    BattlefieldTest::Play(drubb, "This Big!");
    WaitForTurn();
    SetStat(drubb, Stat::Shield, 50);
    EnemyPlays("Finders Keepers");
    EXPECT_EQ(drubb.CurrentStats.Get(Stat::Attack), drubb.CurrentStats.InitialStats.Attack);
    EXPECT_EQ(drubb.CurrentStats.Get(Stat::Shield), 0);
    EXPECT_FALSE(Shows(drubb, "AttackUp"));
    EXPECT_EQ(gull.CurrentStats.Get(Stat::Shield), 50);
    EXPECT_TRUE(Shows(gull, "AttackUp"));
}

TEST_F(EnemyAbilitiesTest, RakeReturnsAPartOfWhatItHasLostSinceItsLastBlow) {
    BeginAgainst("R", {"Bram", "Drubb"}); // a red attack would do half the damage to blue heroes
    auto& rake = Enemy(0);
    for (const auto& [ability, part] : {std::pair("Sock It", 0.2), {"Mind Your Step", 0.4}}) {
        const double usual(LossBy(ability));
        const double lost = Play(Hero(1), "Wide Sweep", rake);
        EXPECT_GT(lost, 0);
        EXPECT_NEAR(double(LossBy(ability)), usual + lost * part, 1) << ability;
        EXPECT_NEAR(double(LossBy(ability)), usual, 0.01) << ability;
    }
}

TEST_F(EnemyAbilitiesTest, OpenClamTakesThreeTimesTheDamageAndWhatACardAdds) {
    BeginAgainst("L", {"Bram", "Fenna", "Drubb", "Liss"});
    auto &drubb = Hero(2), &clam = Enemy(0);
    SetStat(drubb, Stat::Attack, 40); // so that it lasts
    for (const auto& [hero, card, blow] :
         {std::tuple(1, "Tape Measure", "Wide Sweep"), std::tuple(3, "Cloudburst", "The Whole Lake")}) {
        const int usual = Play(drubb, blow, clam);
        EnemyPlays("Opening Hours");
        EXPECT_TRUE(Shows(clam, "WideOpen"));
        EXPECT_EQ(ViewOf(clam).Animator().state(2), "Open");
        Play(Hero(std::size_t(hero)), card, clam);
        EXPECT_NEAR(Play(drubb, blow, clam), 3.3 * usual, 2) << card;
        EnemyPlays("Spit");
        EXPECT_FALSE(Shows(clam, "WideOpen"));
        EXPECT_NE(ViewOf(clam).Animator().state(2), "Open");
        EXPECT_EQ(Play(drubb, blow, clam), usual);
    }
}

} // namespace Korvane::Client
