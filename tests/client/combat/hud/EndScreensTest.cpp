#include "client/combat/hud/end/BannerStar.h"
#include "client/combat/hud/end/DefeatScreen.h"
#include "client/combat/hud/end/VictoryRenderEnvironment.h"
#include "client/platform/adapters/IAdsAdapter.h"
#include "engine/assets/Content.h"
#include "engine/ui/controls/Button.h"
#include "tests/client/combat/hud/HandTest.h"

namespace Korvane::Client {

struct EndScreensTest : HandTest {
    std::ptrdiff_t LitStars() {
        return std::ranges::count_if(world.FindAll<BannerStar>(), [](const auto& star) {
            const auto image = star->object().Find("Image")->template Get<Image>();
            return image->enabled() && image->color == Color();
        });
    }
    std::size_t CheeringHeroes() {
        const auto heroes = world.Find<VictoryRenderEnvironment>()->object().GetAllInChildren<CharacterView>();
        for (const auto& hero : heroes) EXPECT_EQ(hero->Animator().state(), "Victory");
        return heroes.size();
    }
};

TEST_F(EndScreensTest, NewPlayerWinsTheFirstDungeonByTaps) {
    BeginWith({.seed = 1});
    const auto breakfast = Has("energy_campaign"), buttons = Has("currency_soft");
    Enter("meadow_01");
    hand.WaitForMove();
    EXPECT_EQ(Frames().size(), 5u);
    EXPECT_EQ(Pips(), "*..");
    See("/3");
    hand.PlayToTheEnd();
    ASSERT_TRUE(IsOpen(UiId::VictoryScreen));
    EXPECT_EQ(Has("energy_campaign"), breakfast - 6);
    EXPECT_EQ(Has("currency_soft"), buttons + 110);

    Wait(0.7);
    EXPECT_EQ(LitStars(), 0);
    Tap("Continue"); // too early
    Wait(1.3);
    EXPECT_EQ(LitStars(), 3);
    EXPECT_EQ(CheeringHeroes(), 3u);
    EXPECT_EQ(TimesHeard("UI_WinScreen"), 1);
    hand.LeaveEndScreens();
    WaitFor(UiId::MainScreen);
}

TEST_F(EndScreensTest, BattlefieldStaysCoveredFromTheVictoryToTheHub) {
    BeginIn({{"b"}});
    Enter("arena0");
    hand.PlayToTheEnd();
    EXPECT_FALSE(Sees("SpinnerOverlay")) << "the gateway had answered already";
    Wait(1);
    const auto isOpaque = [](UiId id) {
        const auto ui = GetService<IUiService>().GetById(id);
        return ui && ui->object().EffectiveAlpha() == 1;
    };
    for (const auto screen : {UiId::VictoryScreen, UiId::RewardsScreen}) {
        ASSERT_TRUE(IsOpen(screen));
        Press(Key::Escape);
        for (int frame = 0; frame < 15 && !IsOpen(UiId::MainScreen); ++frame, Frame())
            ASSERT_TRUE(isOpaque(UiId::RewardsScreen) || isOpaque(UiId::LoadingOverlay)) << frame;
    }
    WaitFor(UiId::MainScreen);
}

TEST_F(EndScreensTest, FallenHeroCostsAStarAndDoesNotCheer) {
    BeginIn({{"F"}});
    Enter("arena0");
    for (int turn = 0; turn < 100 && hand.WaitForMove() && State().Players.CountAlive() == 3; ++turn) Tap("SkipButton");
    hand.PlayToTheEnd();
    Wait(2);
    EXPECT_EQ(LitStars(), 2);
    EXPECT_EQ(CheeringHeroes(), 2u);
}

TEST_F(EndScreensTest, DefeatLeadsToTheMapAndCostsNothing) {
    BeginBattle("bbbb");
    const auto breakfast = Has("energy_campaign");
    for (auto& hero : State().Players.Combatants) SetStat(hero, Stat::Health, 1);
    for (int turn = 0; turn < 20 && hand.WaitForMove(); ++turn) Tap("SkipButton");
    ASSERT_TRUE(IsOpen(UiId::DefeatScreen));
    Wait(1.5);
    See("What hurt most: Dust Bunny.");
    EXPECT_FALSE(Sees("Tap to continue"));
    EXPECT_EQ(TimesHeard("UI_LoseScreen"), 1);
    hand.LeaveEndScreens();
    WaitFor(UiId::MainScreen);
    EXPECT_EQ(Has("energy_campaign"), breakfast);
}

TEST_F(EndScreensTest, DefeatTellsAnAnswerFromAnAttack) {
    const GameDataScope gameData;
    BeginIn({{"H"}});
    const auto loseBy = [&](auto lastAction) {
        Enter("arena0", {"Bram"});
        hand.WaitForMove();
        EndTurn("Roll Up");
        hand.WaitForMove();
        for (const auto& effect : Enemy(0).StatusEffects) effect->Duration = 9; // as if it acted again in that turn
        SetStat(Hero(0), Stat::Health, 1);
        lastAction();
        WaitFor(UiId::DefeatScreen);
        Wait(1);
        const auto cause = Find("Cause")->Get<Label>()->text;
        hand.LeaveEndScreens();
        WaitFor(UiId::MainScreen);
        return cause;
    };
    EXPECT_EQ(loseBy([&] { EndTurn("Prick"); }), "What hurt most: Pincushion.");
    EXPECT_EQ(loseBy([&] { Play(Hero(0), "Solid Thwack"); }), "The last blow: Pincushion, who hits back.");
}

TEST_F(EndScreensTest, DefeatNamesThePoisonThatDecidedItAndNotTheLastBlow) {
    const GameDataScope gameData;
    BeginIn({{"uU"}});
    Enter("arena0", {"Bram"});
    hand.WaitForMove();
    EndTurn("Damp Patch");
    hand.WaitForMove(); // the poison has begun
    SetStat(Enemy(0), Stat::Health, 0);
    SetStat(Hero(0), Stat::Health, 1);
    for (int turn = 0; turn < 20 && hand.WaitForMove(); ++turn) Tap("SkipButton");
    ASSERT_TRUE(IsOpen(UiId::DefeatScreen));
    ASSERT_FALSE(IsPlayerTurn(State())) << "the umbrella struck last";
    Wait(1);
    See("What hurt most: Undecided Voter's poison.");
    See("Aim at the culprit first, and level up whoever you can.");
}

TEST_F(EndScreensTest, DefeatNamesTheKindThatHurtMostTogether) {
    BeginIn({{"cbb"}});
    for (const auto& [attack, culprit] : {std::pair{30, "Dust Bunny"}, {60, "Cross Cabbage"}}) {
        Enter("arena0", {"Bram"});
        hand.WaitForMove();
        SetStat(Hero(0), Stat::Health, 300);
        for (const int enemy : {0, 1, 2}) SetStat(Enemy(enemy), Stat::Attack, enemy == 0 ? attack : 20);
        for (int turn = 0; turn < 20 && hand.WaitForMove(); ++turn) Tap("SkipButton");
        ASSERT_TRUE(IsOpen(UiId::DefeatScreen));
        Wait(1);
        See(fmt::format("What hurt most: {}.", culprit));
        hand.LeaveEndScreens();
        WaitFor(UiId::MainScreen);
    }
}

TEST_F(EndScreensTest, DefeatByABossDoesNotAdviseToAimAtIt) {
    BeginBattle("M");
    SetStat(Enemy(0), Stat::Attack, 50);
    for (auto& hero : State().Players.Combatants) SetStat(hero, Stat::Health, 1);
    EndTurn("Damp Patch");
    WaitFor(UiId::DefeatScreen);
    Wait(1);
    See("What hurt most: Mayor Mildew's poison.");
    See("Keep your Ultimates for the boss, and level up whoever you can.");
}

TEST_F(EndScreensTest, TheSunIsUpAfterTheStory) {
    Begin(Sandbox::NewPlayer().Finished("breakfast_01"));
    const auto& meadow = Copy(Content::Get().Template("bundles/meadow/Meadow"));
    const auto& defeat = GetService<IUiService>().CreateAndShow(UiId::DefeatScreen).object();
    for (const auto& sun : {meadow.Find("Sun"), defeat.Find("Bedroom/Sun")})
        EXPECT_TRUE(sun->Find("Awake")->active() && !sun->Find("Asleep")->active());
}

TEST_F(EndScreensTest, DefeatButtonWaitsForTheSurveyEvenIfThatFails) {
    struct PendingSurvey : IAdsAdapter {
        Completion<> closed;
        Vantor::Ads::State GetState(const std::string&) const override { return {}; }
        Task<> ShowSurvey(bool) override { return closed.task(); }
    } ads;
    Begin();
    GetService<IUiService>().CreateAndShow(UiId::DefeatScreen, DefeatScreenState{.AdsAdapter = &ads});
    Wait(3);
    const auto button = Find("Continue")->Get<Button>();
    EXPECT_FALSE(button->interactable);
    ads.closed.Fail(std::make_exception_ptr(TimeoutException("No survey.")));
    Frame();
    EXPECT_TRUE(button->interactable);
    EXPECT_EQ(failures.Take().size(), 1u);
}

} // namespace Korvane::Client
