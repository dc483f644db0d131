#include "client/services/resources/IResourceFacade.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/assets/Resources.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/combat/classic/ClassicTest.h"
#include <random>

namespace Korvane::Client {
using Combat::AiBehaviour;
using testing::Contains;

struct ClassicBattleTest : ClassicTest {
    void ReturnToHub() {
        HandPlayer{*this}.LeaveEndScreens();
        WaitFor("MainScreen");
        Wait(1);
    }
};

TEST_F(ClassicBattleTest, IsWonByButtonsAndAcceptedByTheGateway) {
    BeginWith({.seed = 1});
    const auto coins = GetService<IResourceFacade>().SoftCurrencyResource().Amount();
    EnterClassic();
    WaitFor("/3"); // the room indicator
    WaitForChoice();
    EXPECT_FALSE(IsOpen(UiId::RoomIndicator));
    Press(PixelOf(Enemy(1)), 0.05);
    Choose(0);
    EXPECT_EQ(BarOf(Enemy(0)).CurrentHealth(), 140);
    EXPECT_EQ(BarOf(Enemy(1)).CurrentHealth(), 40);

    for (int turn = 0; turn < 60 && Choose(0); ++turn) {
    }
    ASSERT_TRUE(IsWon());
    EXPECT_FALSE(Sees("AutoToggle"));
    Wait(2);
    See("Third"); // star
    ReturnToHub();
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), 1);
    EXPECT_EQ(GetService<IResourceFacade>().SoftCurrencyResource().Amount(), coins + 110);
}

TEST_F(ClassicBattleTest, DefeatIsNotSent) {
    BeginAgainst("D", {"Fenna"});
    Tap("AutoToggle");
    WaitFor(UiId::DefeatScreen);
    ReturnToHub();
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), 0);
}

TEST_F(ClassicBattleTest, LostConnectionOffersOnlyReconnect) {
    BeginAgainst("b", {"Bram", "Fenna"});
    gateway->Fail("combat/classic/resolve", {.status = 503});
    Tap("AutoToggle");
    WaitFor("Reconnect");
    Wait(1);
    EXPECT_EQ(failures.Take().size(), 1u);
    EXPECT_FALSE(IsOpen(UiId::ConnectionError));
    Tap("Reconnect");
    WaitFor(UiId::VictoryScreen);
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), 2);
}

TEST_F(ClassicBattleTest, CanBeLeftAtAnyMomentAndHybridStaysManual) {
    BeginIn({{"b/b"}});
    const std::function<void()> moments[] = {
        [] {},                               // a choice
        [&] { Tap("Ability3"), Wait(0.6); }, // a blow
        [&] { Tap("AutoToggle"), WaitFor(UiId::WaveTransitionOverlay); },
    };
    for (const auto& reachMoment : moments) {
        EnterClassic({"Bram", "Fenna"}, "arena0");
        WaitForChoice();
        reachMoment();
        Leave();
        Wait(5); // whatever the battle still waited for has had its time
        EXPECT_EQ(GetService<IUiService>().CurrentScreen()->Blueprint().Id, UiId::MainScreen);
    }

    ASSERT_EQ(AutoCombat().InputMode.Value(), PlayerInputMode::Auto);
    Enter("arena0");
    const HandPlayer hand{*this};
    ASSERT_TRUE(hand.WaitForMove());
    EXPECT_FALSE(world.Find<EnemyTargetMarker>()); // in auto play there is no target until the player selects one
    Wait(5);
    EXPECT_EQ(BattlefieldTest::Enemy(0).Health(), FixedPoint(140));
    hand.PlayToTheEnd();
    EXPECT_TRUE(IsWon());
}

TEST_F(ClassicBattleTest, LissAndUgmarWinByHandAndByThemselves) {
    Begin(Sandbox::NewPlayer().Owns("Liss").Owns("Ugmar"));
    for (const bool isAutomatic : {false, true}) {
        EnterClassic({"Bram", "Fenna", "Liss", "Ugmar"});
        WaitForChoice();
        if (isAutomatic) Tap("AutoToggle");
        for (int turn = 0; !isAutomatic && turn < 60; ++turn) {
            const auto& name = Current().Character->AssetId;
            EXPECT_EQ(IsOffered(3), name != "Liss" && name != "Ugmar") << name;
            if (!Choose(IsOffered(3) ? 3 : 0)) break;
        }
        WaitUntil("the battle is won", IsWon, 400);
        ReturnToHub();
    }
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), 2);
}

TEST_F(ClassicBattleTest, EveryHeroPlaysEveryAbilityThatIsOffered) {
    BeginIn({{"bDDS"}});
    std::set<std::pair<std::string, int>> played;
    for (const auto* first = Heroes; first != std::end(Heroes); first += 4) {
        EnterClassic({first, first + 4}, "arena0");
        WaitForChoice();
        for (std::map<std::string, int> turns; turns.size() < 4 || std::ranges::min(turns | std::views::values) < 4;) {
            HealEverybody();
            const auto hero = Current().Character->AssetId;
            const int index = turns[hero]++ % 4;
            const auto before = Actions().size();
            const auto ability = Current().ActiveAbilities.at(index).Ability->Id;
            ASSERT_TRUE(Choose(IsOffered(index) ? index : 0));
            if (Actions().at(before).AbilityId == ability) played.emplace(hero, index);
        }
        Leave();
    }
    EXPECT_EQ(played.size(), 12 * 4 - 2); // two need cards
}

TEST_F(ClassicBattleTest, SurvivesRandomInput) {
    BeginIn({{"bA/HO/mF"}});
    EnterClassic({"Mogga", "Fenna", "Grunda", "Jory"}, "arena0");
    std::mt19937 random(7);
    const char* controls[] = {
        "Ability0",        "Ability1",     "Ability2",      "Ability3", "AutoToggle", "Speed", "DefensiveStyle",
        "AggressiveStyle", "AbilitiesTab", "ActiveAbility", "Exit",     "Exit",       "Back"};
    for (int step = 0; step < 3000 && !HandPlayer::IsOver(); ++step) {
        const auto control = Find(Sees("No") ? "No" : controls[random() % std::size(controls)]);
        const auto* fighter = CombatantsOnField(Battle())[random() % 5];
        if (control)
            Press(ScreenCenter(*control), random() % 6 == 0 ? 0.4 : 0);
        else if (FindPresentation(*fighter))
            Press(PixelOf(*fighter), random() % 8 == 0 ? 2.1 : 0);
    }
    ASSERT_TRUE(HandPlayer::IsOver());
    EXPECT_EQ(CountRequests("POST combat/classic/resolve"), IsWon());
}

// ---- automatic play

TEST_F(ClassicBattleTest, AutoTakesOverTheTurnAndGivesTheButtonsBack) {
    BeginAgainst("M", {"Bram", "Fenna", "Mogga"});
    const auto before = Actions().size();
    Tap("AutoToggle");
    Wait(0.2);
    ASSERT_EQ(Actions().size(), before + 1);
    EXPECT_FALSE(Sees("Ability0"));
    Press(PixelOf(Enemy(0)), 2.2);
    EXPECT_FALSE(IsOpen(UiId::DetailsDialog));

    Tap("AutoToggle");
    ASSERT_TRUE(WaitForChoice());
    EXPECT_FALSE(Sees("AggressiveStyle"));
    const auto byHand = Actions().size();
    const auto chosen = Current().ActiveAbilities[1].Ability->Id;
    Tap("Ability1");
    Wait(0.2);
    ASSERT_EQ(Actions().size(), byHand + 1);
    EXPECT_EQ(Actions().back().AbilityId, chosen);
}

TEST_F(ClassicBattleTest, SwitchingAutoOffBetweenTurnsHidesAllMarkers) {
    BeginAgainst("M", {"Mogga", "Bram", "Fenna"});
    while (Current().Character->Name != Hero(0).Character->Name) Choose(0);
    Choose(2); // Second Helping heals as each turn begins, which takes a moment
    ASSERT_TRUE(Current().IsPlayer());
    const auto ring = world.Find<TurnMarkerView>();
    const auto* before = &Current();
    AutoCombat().InputMode.Set(PlayerInputMode::Auto);
    WaitUntil("the next hero's turn begins", [&] {
        return &Current() != before && Current().IsPlayer() &&
               ring->object().WorldPosition() == GetPresentation(Current()).Transform().WorldPosition();
    });
    EXPECT_TRUE(ring->object().active());
    AutoCombat().InputMode.Set(PlayerInputMode::Manual);
    EXPECT_FALSE(ring->object().active() || Sees("TargetMarker"));
    EXPECT_TRUE(WaitForChoice());
}

TEST_F(ClassicBattleTest, StyleAndSpeedCarryOverToTheNextBattle) {
    const std::pair<std::string, std::string> styles[] = {
        {"AggressiveStyle", "Solid Thwack"}, {"DefensiveStyle", "The Family Jumper"}, {"NormalStyle", "Prickly Mood"}};
    BeginAgainst("M", {"Hedda"});
    Tap("1X");
    Tap("AutoToggle");
    for (const auto& [style, ability] : styles) {
        Wait(0.1);
        Tap(style);
        Tap("AutoToggle");
        Leave();

        EnterClassic({"Hedda"}, "arena0");
        WaitForChoice();
        See("2X");
        SetStat(Hero(0), Stat::Health, int(Hero(0).CurrentStats.InitialStats.Health * 55 / 100));
        const auto before = Actions().size();
        Tap("AutoToggle");
        Wait(0.1);
        EXPECT_EQ(Hero(0).GetAbility(Actions().at(before).AbilityId).Ability->Name, ability);
        EXPECT_EQ(Find("Chosen")->parent()->name, style);
    }
}

TEST_F(ClassicBattleTest, AutoAimsAtTheChosenEnemyUnlessAnotherTaunts) {
    BeginAgainst("SSH", {"Fenna"}); // the pincushion rolls up and taunts at its first turn
    AutoCombat().AutoAiBehaviour.Set(AiBehaviour::Aggressive);
    const auto& chosen = Enemy(Enemy(0).Health() > Enemy(1).Health() ? 0 : 1); // the AI prefers the weakest
    Press(PixelOf(chosen), 0.05);
    Tap("AutoToggle");
    WaitUntil("Fenna has acted twice", [&] { return Actions().size() >= 5; });
    EXPECT_THAT(*Actions().at(0).SelectedCombatantIds, Contains(chosen.Combatant->Id));
    EXPECT_THAT(*Actions().at(4).SelectedCombatantIds, Contains(Enemy(2).Combatant->Id));
}

TEST_F(ClassicBattleTest, AutoToggleWorksWithoutACurrentDungeon) {
    BeginAgainst("M", {"Bram"});
    GetService<GlobalStateService>().CurrentDungeonIdState.Update({});
    Tap("AutoToggle"); // its analytics event can't be built; an error in the log would fail the test
    Wait(0.1);
    See("NormalStyle");
}

TEST_F(ClassicBattleTest, TutorialWaitsForTheAbilityThatItNames) {
    using FtueStepBehaviourType::WaitForSelectAbility, FtueStepBehaviourType::WaitForSelectAnyAbility,
        FtueStepBehaviourType::Dummy;
    Begin();
    EnterClassic({"Fenna"});
    WaitForChoice();
    FtueStep step{.Id = "abilities"};
    for (const auto type : {WaitForSelectAbility, WaitForSelectAnyAbility, Dummy})
        step.BehaviourList.emplace_back().Type = type;
    const auto gravel = std::make_shared<FtueAbility>();
    gravel->Id = AsGuid("Fenna/Handful of Gravel");
    step.BehaviourList[0].Ability = gravel;
    Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {step};
    auto& tutorial = GetService<FtueService>();
    tutorial.CreateModel();
    tutorial.TryExecuteBehaviour();
    const std::pair<const char*, FtueStepBehaviourType> taps[] = {
        {"Ability0", WaitForSelectAbility}, {"Ability1", WaitForSelectAnyAbility}, {"Ability0", Dummy}};
    for (const auto& [button, awaited] : taps) {
        Tap(button);
        Wait(0.1);
        EXPECT_EQ(tutorial.GetCurrentStepBehaviour()->Type, awaited) << button;
        WaitForChoice();
    }
}

} // namespace Korvane::Client
