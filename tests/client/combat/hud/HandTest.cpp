#include "tests/client/combat/hud/HandTest.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "client/services/tutorial/FtueService.h"
#include "combat_engine/hybrid/HandController.h"
#include "engine/assets/Resources.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/Button.h"
#include <random>
#include <thread>

namespace Korvane::Client {
using Phase = Touch::Phase;

// ---- merging

TEST_F(HandTest, TwinsMergeWhenTheCardBetweenThemIsPlayedAndInAChain) {
    BeginBattle();
    Deal({{Fenna, "Solid Thwack", 2}, {Fenna, "Solid Thwack"}, {Mogga, "Warm Soup"}, {Fenna, "Solid Thwack"}});
    hand.TapCard(2);
    hand.WaitForMove();
    EXPECT_EQ(Frames(), "3");
    EXPECT_EQ(Pips(), "p*.");
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, TwinsMergeAtTheDeal) {
    BeginBattle("D", {"Bram"});
    int merges = 0;
    const auto merged = Model().OnCardMerge.Subscribe([&](auto&) { ++merges; });
    for (int turn = 0; turn < 10 && merges == 0; ++turn) {
        Deal({{Bram, "Solid Thwack"}});
        SkipTurn();
    }
    EXPECT_NE(Frames().find_first_of("23"), std::string::npos);
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, DragShowsTheHintMergesAndCostsAMove) {
    BeginBattle();
    Deal({{Bram, "Solid Thwack"}, {Mogga, "Warm Soup"}, {Fenna, "Solid Thwack"}, {Bram, "Solid Thwack"}});
    const auto dragged = hand.Cards()[3];
    const vec2 from = hand.PixelOf(3), nextToStranger = hand.PixelOf(2), nextToTwin = hand.PixelOf(1) + vec2(9, 30);
    Touch(Phase::Began, from);
    Touch(Phase::Moved, from + vec2(3, 0));
    Touch(Phase::Moved, nextToStranger);
    EXPECT_FALSE(Sees("MergeHint"));
    Touch(Phase::Moved, nextToTwin);
    EXPECT_TRUE(Sees("MergeHint"));
    EXPECT_NEAR(ScreenCenter(dragged->object()).x, nextToTwin.x, 1);
    EXPECT_EQ(ScreenCenter(dragged->object()).y, from.y) << "it stays in its row";
    Touch(Phase::Ended, nextToTwin);
    EXPECT_FALSE(Sees("MergeHint"));

    Wait(0.4);
    hand.TapCard(1); // during the merge
    hand.WaitForMove();
    EXPECT_EQ(Frames(), "211");
    EXPECT_EQ(Pips(), "s*.");
    ExpectHandOfTheEngine();

    DragFrom(hand.PixelOf(1), {0, 5000}); // off the window
    Wait(0.3);
    EXPECT_EQ(Pips(), "s*.");
    ExpectHandOfTheEngine();

    Deal({{Bram, "Solid Thwack", 2}, {Mogga, "Warm Soup"}, {Bram, "Solid Thwack"}});
    const vec2 nextToAnotherLevel = hand.PixelOf(0);
    Touch(Phase::Began, hand.PixelOf(2));
    Touch(Phase::Moved, nextToAnotherLevel);
    EXPECT_FALSE(Sees("MergeHint"));
}

TEST_F(HandTest, DealsAndLossesAreShownOneByOne) {
    BeginBattle();
    Deal({});
    const double start = world.time;
    Deal({{Bram, "Solid Thwack"}, {Fenna, "Solid Thwack"}, {Fenna, "Itching Powder"}});
    EXPECT_NEAR(world.time - start, 3 * 0.25, 0.1);
    for (const int index : {1, 2})
        GetService<CombatService>().RemoveCard(
            {State().Players.Hand[index], Combat::Hybrid::CardLostReason::CharacterDied});
    Wait(0.1);
    EXPECT_EQ(hand.Cards().size(), 2u);
    hand.WaitForMove();
    EXPECT_EQ(hand.Cards().size(), 1u);
}

// ---- gestures

TEST_F(HandTest, HeldCardExplainsItselfAndIsNotPlayedByLettingGo) {
    BeginBattle();
    Deal({{Bram, "Solid Thwack"}, {Mogga, "Warm Soup"}});
    const auto pixel = hand.PixelOf(0);
    const auto body = hand.Cards()[0]->object().Find("Body");
    Touch(Phase::Began, pixel);
    EXPECT_LT(body->scale.x, 1);
    Wait(0.15);
    EXPECT_FALSE(Sees("Bubble"));
    Wait(0.7);
    See("100% of Attack to one enemy. No frills.\n★★\u00A0190%  ★★★\u00A0300%");
    EXPECT_EQ(Find("Title")->Get<Label>()->text, "Solid Thwack");
    EXPECT_NEAR(ScreenCenter(*Find("Bubble")).x, pixel.x, 1);
    See("CardSelectGreen");
    Touch(Phase::Ended, pixel);
    Wait(0.3);
    EXPECT_FALSE(Sees("Bubble") || Sees("CardSelectGreen"));
    EXPECT_EQ(Pips(), "*..");

    hand.TapCard(0, 0.6); // a slow click
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");
    TapDuringSlowFrames(hand.PixelOf(0));
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "pp*");
}

TEST_F(HandTest, HoldThatEndsWithoutAClickLeavesNothingSelected) {
    BeginBattle();
    const auto hold = [&](const std::function<void(vec2)>& end) {
        const auto pixel = hand.PixelOf(0);
        Touch(Phase::Began, pixel);
        Wait(0.5);
        See("Bubble");
        end(pixel);
        Wait(0.5);
        EXPECT_FALSE(Sees("Bubble") || Sees("CardSelectGreen"));
        EXPECT_EQ(Pips(), "*..");
    };
    hold([&](vec2 pixel) { Touch(Phase::Canceled, pixel); });
    hold([&](vec2 pixel) {
        Press(Key::Escape);
        Wait(0.5);
        Touch(Phase::Ended, pixel);
        Tap("No");
    });
}

TEST_F(HandTest, DropAboveTheHandMovesTheCardToo) {
    BeginBattle();
    Deal({{Bram, "Solid Thwack"}, {Mogga, "Warm Soup"}, {Fenna, "Solid Thwack"}, {Bram, "Solid Thwack"}});
    for (const auto end : {Phase::Canceled, Phase::Ended}) {
        const vec2 aboveTwin = hand.PixelOf(0) + vec2(0, 300);
        Touch(Phase::Began, hand.PixelOf(3));
        Touch(Phase::Moved, aboveTwin);
        EXPECT_TRUE(Sees("MergeHint") && Sees("TapHint"));
        Touch(end, aboveTwin);
        hand.WaitForMove();
        Wait(0.5);
        EXPECT_EQ(Frames(), end == Phase::Ended ? "211" : "1111");
        EXPECT_EQ(Pips(), end == Phase::Ended ? "s*." : "*..");
        ExpectHandOfTheEngine();
    }
}

TEST_F(HandTest, PressThatEndsWithoutAClickIsNoLongTap) {
    BeginBattle();
    const auto pixel = hand.PixelOf(0);
    Touch(Phase::Began, pixel);
    hand.Cards()[0]->object().position.x += 400;
    Touch(Phase::Ended, pixel);
    Wait(1);
    EXPECT_FALSE(Sees("Bubble"));
    EXPECT_EQ(Pips(), "*..");
}

TEST_F(HandTest, DoubleTapAndTwoFingersPlayOneCard) {
    BeginBattle();
    const auto first = hand.PixelOf(2);
    for (int tap = 0; tap < 2; ++tap) TapAt(first);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");

    for (const auto phase : {Phase::Began, Phase::Ended}) { // both in the same frame
        Input::Get().Report({1, phase, hand.PixelOf(1)});
        Touch(phase, hand.PixelOf(0));
    }
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "pp*");
    EXPECT_EQ(State().Players.Moves, 1);
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, CardUnderARestingThumbBlocksNoOtherAndIsNotPlayedWhenItLeaves) {
    BeginBattle();
    const vec2 thumb = hand.PixelOf(0) - vec2(50, 0); // still on its card after the hand has closed up
    Touch(Phase::Began, thumb, 1);
    Wait(2);
    hand.TapCard(2);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");
    Touch(Phase::Ended, thumb, 1);
    hand.WaitForMove();
    Wait(1);
    EXPECT_EQ(Pips(), "p*.");
}

TEST_F(HandTest, DropThatIsNotSentSlidesBack) {
    BeginBattle();
    Model().CanPlayCard = false; // as during the turn banner
    hand.DragCard(0, 2);
    Model().CanPlayCard = true;
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "*..");
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, DropBehindTheQuitDialogCostsNoMove) {
    BeginBattle();
    const auto to = hand.PixelOf(2);
    Touch(Phase::Began, hand.PixelOf(0));
    Touch(Phase::Moved, to);
    Press(Key::Escape);
    WaitFor(UiId::GenericDialog);
    Touch(Phase::Ended, to);
    Tap("No");
    Wait(1);
    EXPECT_EQ(Pips(), "*..");
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, LeavingDuringADragLeavesNothingBehindButTheSpeed) {
    BeginBattle();
    Tap("Speed");
    const auto to = hand.PixelOf(2);
    Touch(Phase::Began, hand.PixelOf(0));
    Touch(Phase::Moved, to);
    ASSERT_TRUE(GetService<DragHandler>().IsDragging());
    Leave();
    EXPECT_TRUE(world.FindAll<CardView>().empty());

    Enter("arena0");
    hand.WaitForMove();
    Touch(Phase::Ended, to);
    ExpectHandOfTheEngine();
    for (const auto* speed : {"2X", "4X", "1X"}) See(speed), Tap("Speed");
    hand.TapCard(0);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");
}

TEST_F(HandTest, BackButtonComesOnAgainAfterAQuickMove) {
    BeginBattle();
    const auto back = world.FindByTag("CloseBattleButton")->Get<Button>();
    hand.DragCard(0, 1);
    EXPECT_FALSE(back->interactable);
    Wait(0.4);
    EXPECT_TRUE(back->interactable);
}

TEST_F(HandTest, FailedGatewayCallEndsTheDragOnTheMainThread) {
    BeginBattle();
    Touch(Phase::Began, hand.PixelOf(0));
    Touch(Phase::Moved, hand.PixelOf(2));
    const auto failure = std::make_exception_ptr(TimeoutException("No answer."));
    std::jthread([&] { GetService<SignalBus>().Fire(Gateway::HttpClientErrorSignal{failure}); }).join();
    EXPECT_TRUE(GetService<DragHandler>().IsDragging());
    Wait(0.5);
    EXPECT_FALSE(GetService<DragHandler>().IsDragging());
    EXPECT_FALSE(GetService<TapHandler>().IsInputEnabled());
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, DeckEndsUpRaisedWhenTurnsChangeDuringAnAnimation) {
    BeginBattle();
    const float raised = hand.PixelOf(0).y;
    auto& service = GetService<CombatService>();
    for (const double enemyTurnSeconds : {0., 0.6}) { // the deck has yet to sink, or is sinking
        hand.TapCard(0);
        Wait(0.1);
        service.StartTurn(CombatantType::Npc);
        Wait(enemyTurnSeconds);
        service.StartTurn(CombatantType::Player);
        hand.WaitForMove();
        EXPECT_EQ(hand.PixelOf(0).y, raised);
    }
}

TEST_F(HandTest, HeldFighterShowsItsDetailsUntilEscape) {
    BeginBattle("b/b");
    const auto hold = [&](const Combat::CombatantState& fighter) {
        TapAt(ScreenCenter(*ViewOf(fighter).Locators().HeadAnchor), 0.6);
        Wait(0.5);
        See(fighter.Character->Name);
    };
    hold(Hero(Bram));
    hand.TapCard(0); // it lies behind the dialog
    Wait(0.5);
    EXPECT_EQ(Pips(), "*..");
    Press(Key::Escape);
    Wait(0.5);
    EXPECT_FALSE(IsOpen(UiId::DetailsDialog) || IsOpen(UiId::GenericDialog));
    hold(Enemy(0));
    Press(Key::Escape);
    Wait(0.5);
    hand.TapCard(0);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");
}

// ---- specials

TEST_F(HandTest, FiveStarsBringTheSpecialAndTheControlsLeaveForIt) {
    BeginBattle("D");
    Deal({{Fenna, "Solid Thwack", 3}, {Fenna, "Handful of Gravel", 2}});
    for (int move = 0; move < 2; ++move) hand.TapCard(0), hand.WaitForMove();
    SkipTurn();
    ASSERT_EQ(Frames().front(), 'U');
    EXPECT_EQ(State().Players.Hand[0].Ability->Name, "A Hundred Needles");

    hand.TapCard(0);
    Wait(1);
    for (const auto* control : {"SkipButton", "Speed", "Back", "Moves"}) EXPECT_FALSE(Sees(control)) << control;
    EXPECT_LT(hand.PixelOf(0).y, 0);
    hand.WaitForMove();
    Wait(0.3);
    EXPECT_EQ(Pips(), "p*.");
    hand.TapCard(0);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "pp*");
    ExpectHandOfTheEngine();
}

TEST_F(HandTest, ReshuffleSweepsTheOldCardsOff) {
    BeginBattle("bb", {"Bram", "Fenna", "Mogga", "Liss"});
    EXPECT_EQ(Frames().size(), 6u);
    EXPECT_EQ(Pips(), "*...");
    Deal({{3, "Rain Check"}, {Bram, "Solid Thwack"}, {Fenna, "Solid Thwack"}});
    const auto kept = hand.Cards()[1]->CardId;
    hand.TapCard(0);
    ASSERT_TRUE(hand.WaitForMove());
    EXPECT_FALSE(world.Find<DeckView>()->GetCardView(kept));
    ExpectHandOfTheEngine();
}

// ---- the state of the fighters

TEST_F(HandTest, ChosenEnemyMarksTheCardsOfHeroesWhoseColourBeatsIt) {
    BeginBattle("bt");
    Deal({{Bram, "Solid Thwack"}, {Bram, "Stand Behind Me"}, {Fenna, "Solid Thwack"}, {Bram, "Solid Thwack", 2}});
    TapAt(Camera::Main()->WorldToScreen(ViewOf(Enemy(1)).object().WorldPosition() + vec3(0, 0.6f, 0))); // the toastling
    std::vector<bool> sparkles;
    for (const auto& card : hand.Cards()) sparkles.push_back(card->object().Find("Advantage")->active());
    EXPECT_EQ(sparkles, (std::vector{true, true, false, true}));
}

TEST_F(HandTest, SleepersCardsAreLockedAlsoWhenDealtLater) {
    BeginBattle("O");
    SetStat(Hero(Bram), Stat::TargetConstraint, 1);
    for (int turn = 0; turn < 40 && !Hero(Bram).IsSleeping(); ++turn) EndTurn("Hush-a-Bye"), hand.WaitForMove();
    for (std::size_t i = 0; i < hand.Cards().size(); ++i)
        EXPECT_EQ(hand.IsLocked(i), State().Players.Hand[i].Owner == &Hero(Bram)) << i;

    Deal({{Bram, "Solid Thwack"}, {Fenna, "Solid Thwack"}});
    EXPECT_TRUE(hand.IsLocked(0) && hand.Cards()[0]->object().Find("Lock")->active());
    EXPECT_FALSE(hand.IsLocked(1));
    hand.TapCard(0);
    hand.DragCard(0, 1);
    EXPECT_EQ(Pips(), "*..");
    EXPECT_FALSE(Sees("SkipHint"));
    Deal({{Bram, "Solid Thwack"}});
    WaitFor("SkipHint", 1);
    Deal({});
    Wait(0.1);
    EXPECT_TRUE(Sees("SkipHint")) << "with an empty hand";

    SkipTurn();
    ASSERT_FALSE(Hero(Bram).IsSleeping());
    EXPECT_FALSE(hand.IsLocked(0) || Sees("Lock") || Sees("SkipHint"));
}

TEST_F(HandTest, LastCardOfTheLastMoveBringsNoHintToSkip) {
    BeginBattle();
    State().Players.Moves = 1;
    Deal({{Fenna, "Itching Powder"}}); // their turn begins with the itch
    hand.TapCard(0);
    WaitUntil("the enemies' turn", [&] {
        EXPECT_FALSE(Sees("SkipHint"));
        return Sees("EnemyTurn") || HasFailure();
    });
}

TEST_F(HandTest, CounterIsHiddenAndTheHandIsDownWhileTheWaveChanges) {
    BeginBattle("b/b");
    SetStat(Enemy(0), Stat::Health, 1);
    Deal({{Bram, "Solid Thwack"}, {Mogga, "Warm Soup"}});
    const float raised = hand.PixelOf(1).y;
    hand.TapCard(0);
    WaitUntil("the next wave", [&] { return State().Dungeon.CurrentWaveIndex == 1; });
    EXPECT_FALSE(Sees("PlayerTurn") || Sees("SkipButton"));
    Wait(2);
    EXPECT_LT(hand.PixelOf(0).y, raised);
}

TEST_F(HandTest, HeroWhoFallsAsTheTurnStartsLeavesItsMoveAndPip) {
    BeginBattle("M");
    SetStat(Enemy(0), Stat::Attack, 50);
    SetStat(Hero(Fenna), Stat::Health, 1);
    EndTurn("Damp Patch");
    hand.WaitForMove();
    ASSERT_TRUE(Hero(Fenna).IsDead()) << "by the poison";
    EXPECT_EQ(State().Players.Moves, 3);
    EXPECT_EQ(Pips(), "*..");
}

TEST_F(HandTest, LockWaitsForTheDeckToRise) {
    BeginBattle();
    Deal({{Bram, "Solid Thwack"}, {Fenna, "Solid Thwack"}});
    const auto showsLock = [&](int card) { return hand.Cards()[card]->object().Find("Lock")->active(); };
    const auto& cards = State().Players.Hand;
    GetService<CombatService>().StartTurn(CombatantType::Npc);
    Wait(1);
    for (const auto& card : cards) Model().OnAbilityDisabled(card.Ability->Id);
    Wait(1);
    EXPECT_TRUE(hand.IsLocked(0) && !showsLock(0));

    Model().OnAbilityEnabled(cards[1].Ability->Id);
    GetService<CombatService>().StartTurn(CombatantType::Player);
    Wait(1);
    EXPECT_TRUE(hand.IsLocked(0) && showsLock(0));
    EXPECT_FALSE(hand.IsLocked(1) || showsLock(1));
}

TEST_F(HandTest, FallenHeroLosesCardsAndPipUntilRevived) {
    BeginBattle("H");
    SetStat(Hero(Fenna), Stat::Health, 1);
    EndTurn("Roll Up");
    hand.WaitForMove();
    Deal({{Fenna, "Solid Thwack"}, {Fenna, "Itching Powder"}, {Mogga, "Rise and Shine"}});
    hand.TapCard(0);
    hand.WaitForMove();
    ASSERT_TRUE(Hero(Fenna).IsDead()) << "by the counterattack";
    EXPECT_TRUE(hand.IsLocked(0));
    EXPECT_FALSE(hand.IsLocked(1));

    SkipTurn();
    EXPECT_EQ(Pips(), "x*.");
    ExpectHandOfTheEngine();
    ASSERT_EQ(Frames().front(), 'U');
    hand.TapCard(0);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "xp*");

    SkipTurn();
    EXPECT_EQ(Pips(), "*..");
    for (int move = 0; move < 2; ++move) hand.PlayAnyCard(), hand.WaitForMove();
    EXPECT_EQ(Pips(), "pp*");
}

// ---- the tutorial

TEST_F(HandTest, TutorialLetsOnlyTheAwaitedMoveThrough) {
    using enum FtueStepBehaviourType;
    BeginIn({{"D"}});
    FtueStep step{.Id = "cards", .ConditionList = {{FtueCondition::Location, "FtueHybridCombat"}}};
    for (const auto type : {WaitForCardUse, WaitForCardMove, WaitForSkipMovement, WaitForAnyCardUse, WaitForAnyCardUse})
        step.BehaviourList.emplace_back().Type = type;
    auto& awaited = (Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {step}).front().BehaviourList;
    auto& tutorial = GetService<FtueService>();
    tutorial.CreateModel();
    Enter("arena0");
    hand.WaitForMove();
    Deal({{Bram, "Solid Thwack"}, {Fenna, "Solid Thwack"}, {Mogga, "Solid Thwack"}, {Mogga, "Warm Soup"}});
    const auto recordOf = [&](std::size_t index) {
        const auto card = std::make_shared<FtueCard>();
        card->Id = hand.Cards()[index]->CardId;
        return card;
    };
    awaited[0].Card = recordOf(3);
    awaited[1].Card = recordOf(0);
    awaited[1].CardPosition = 2;
    const auto expectAt = [&](int behaviour, std::string_view pips) {
        hand.WaitForMove();
        EXPECT_EQ(tutorial.GetCurrentStepBehaviour(), &awaited[behaviour]);
        EXPECT_EQ(Pips(), pips);
        ExpectHandOfTheEngine();
    };

    hand.TapCard(0), Tap("SkipButton"), hand.DragCard(0, 2);
    expectAt(0, "*..");
    hand.TapCard(3);
    expectAt(1, "p*.");
    hand.DragCard(0, 1);
    expectAt(1, "p*.");
    hand.DragCard(0, 2);
    expectAt(2, "ps*");
    Tap("SkipButton");
    expectAt(3, "*..");
    hand.TapCard(0);
    expectAt(4, "p*.");
}

struct HandBetweenLessonsTest : HandTest {
    /// Enters a battle before the tutorial is over, while no lesson is about it.
    void EnterBattle(const std::string& waves, const std::vector<std::string>& team) {
        BeginIn({{waves}});
        FtueStep step{.Id = "hub", .ConditionList = {{FtueCondition::Location, "Main"}}};
        step.BehaviourList.emplace_back().Type = FtueStepBehaviourType::WaitForCardUse;
        Resources::Load<FtueSteps>("Ftue/FtueSteps")->Steps = {step};
        GetService<FtueService>().CreateModel();
        Enter("arena0", team);
        hand.WaitForMove();
    }
};

TEST_F(HandBetweenLessonsTest, EveryCardCanBePlayed) {
    EnterBattle("D", {"Bram", "Fenna", "Mogga"});
    hand.TapCard(0);
    hand.WaitForMove();
    EXPECT_EQ(Pips(), "p*.");
}

TEST_F(HandBetweenLessonsTest, SilencedHeroCanSkipItsTurn) {
    EnterBattle("A", {"Bram"});
    SetStat(Enemy(0), Stat::Attack, 2);
    EXPECT_FALSE(Find("SkipButton")->Get<Button>()->interactable);
    EndTurn("RRRING!");
    hand.WaitForMove();
    WaitFor("SkipHint", 1);
    Tap("SkipButton");
    WaitFor("EnemyTurn");
}

// ---- whatever the fingers do

TEST_F(HandTest, HandEqualsTheEnginesUnderRandomFingers) {
    BeginIn({{"bb/mb/bcb"}, {"OH/D"}});
    std::mt19937 random(21);
    const auto below = [&](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    const auto somewhere = [&] { // on the row of cards or the skip button, or off the window
        const float x = 0.2f + below(0.85f);
        return Screen::Get().size() * vec2(x, below(0.25f));
    };
    int moves = 0;
    const TemporarySignalListener<AbilityCardMoveMessage> counter(GetService<SignalBus>(), [&](auto&) { ++moves; });
    for (int battle = 0; battle < 6 && !HasFailure(); ++battle) {
        Enter("arena" + std::to_string(battle % 2), {"Liss", Heroes[battle], "Hedda", "Ismene"});
        for (int round = 0; round < 25 && !HasFailure() && hand.WaitForMove(); ++round) {
            ExpectHandOfTheEngine();
            std::map<int, vec2> fingers;
            for (int step = 0; step < 30 && !hand.IsOver(); ++step) {
                const int finger = int(below(2));
                if (!fingers.contains(finger))
                    Touch(Phase::Began, fingers[finger] = somewhere(), finger);
                else if (below(1) < 0.4f)
                    Touch(Phase::Moved, fingers[finger] = somewhere(), finger);
                else
                    Touch(Phase::Ended, fingers.extract(finger).mapped(), finger);
                if (!hand.IsOver()) Wait(below(1) < 0.2f ? below(0.6f) : 0);
            }
            for (const auto& [finger, pixel] : fingers) Touch(Phase::Canceled, pixel, finger);
            Wait(0.3);
        }
        Leave();
    }
    EXPECT_GT(moves, 10);
}

} // namespace Korvane::Client
