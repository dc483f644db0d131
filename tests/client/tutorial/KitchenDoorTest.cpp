#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "engine/device/Folders.h"
#include "engine/ui/Canvas.h"
#include "tests/client/TutorialPlayer.h"
#include "tests/client/tutorial/ScriptedScenesTest.h"
#include <fmt/format.h>

namespace Korvane::Client {
using enum FtueStepBehaviourType;

/// Plays the scripted battle of the game's own script.
struct KitchenDoorTest : ScriptedScenesTest {
    TutorialPlayer player{*this};

    void Enter() {
        Folders::SetData(data.path);
        LocalPersistentDataWrapper().Save(FtueStepsCompleted::FileName, FtueStepsCompleted{{"story"}});
        gateway.emplace(Sandbox::GatewayOptions{.seed = 1});
        StartTutorial(data, *gateway);
        WaitForScene(SceneNames::FtueHybridCombat);
    }
    template <class Blueprint> static bool IsShowing() {
        return dynamic_cast<const Blueprint*>(tutorial().GetCurrentStepBehaviour()->CombatDirectorBlueprint.get());
    }
    bool MaySkip() { return Sees("SkipTutorial"); }
    void AskToSkip() {
        Tap("SkipTutorial");
        Wait(0.5);
        See("Are you sure that you want to skip tutorial?");
    }
    void ExpectMapLessonFromItsStart() {
        WaitForScene(SceneNames::Main);
        WaitFor("The draught went that way. Four islands, and we start with the nearest.", 5);
        EXPECT_EQ(CurrentStep(), "map");
        EXPECT_TRUE(GetService<LabyrinthService>().IsOnExhibitionMode.Value());
        EXPECT_EQ(GetService<IUiService>().Current()->Blueprint().Id, UiId::MainScreen);
    }
};

TEST_F(KitchenDoorTest, BarsMetersAndHandShowTheScriptsNumbers) {
    Enter();
    std::vector<std::string> seen; // health of Bram | of the enemies | meters | the hand
    player.beforeActing = [&](auto&) {
        if (!IsAt(WaitForCardUse) && !IsAt(WaitForCardMove) && !IsOpen(UiId::VictoryScreen)) return;
        const auto health = [](const char* side, int index) { return BarOf(side, index).CurrentHealth(); };
        EXPECT_EQ(health("Player", 1), FullHealthOf("Fenna"));
        EXPECT_EQ(health("Player", 2), FullHealthOf("Mogga"));
        seen.push_back(fmt::format("{} | {} {} | {} {} {} | {} cards", health("Player", 0), health("Npc", 0),
                                   health("Npc", 1), MeterOf(0), MeterOf(1), MeterOf(2), hand.Cards().size()));
    };
    player.PlayToStep("map");
    EXPECT_THAT(seen,
                testing::ElementsAre("765 | 140 270 | 0 0 0 | 5 cards", //
                                     "765 | 80 210 | 0 1 0 | 4 cards", "765 | 80 150 | 1 1 0 | 3 cards",
                                     "560 | 80 150 | 1 1 1 | 5 cards", "560 | 80 150 | 1 1 1 | 4 cards",
                                     "560 | 0 90 | 1 3 1 | 3 cards", "560 | 180 230 | 1 5 1 | 5 cards",
                                     "560 | 0 110 | 1 0 1 | 4 cards", "560 | 0 0 | 2 0 1 | 3 cards"));
    ExpectMapLessonFromItsStart();
    EXPECT_FALSE(world.FindByTag("PlayerCharacterHealthBar1") || world.FindByTag("Card0")); // both are pooled
}

TEST_F(KitchenDoorTest, GoesOnAfterNoAndAfterTheBackKey) {
    Enter();
    player.PlayUntil([&] { return MaySkip() && IsAt(WaitForCardUse); });
    const auto index = CurrentIndex();
    Wait(1);
    AskToSkip();
    Tap("No");
    Wait(1);
    AskToSkip();
    Press(Key::Escape);
    Wait(1);
    EXPECT_EQ(CurrentIndex(), index);
    player.TapAt(player.Hole().center());
    EXPECT_GT(CurrentIndex(), index);
}

TEST_F(KitchenDoorTest, SkipDuringAnAbilityPassesOneStepHoweverOftenYesIsTapped) {
    Enter();
    player.PlayUntil([&] { return MaySkip() && IsShowing<FtueAbilityExecutionDirectorBlueprint>(); });
    AskToSkip();
    const auto yes = TapPoint("Yes");
    ASSERT_TRUE(IsShowing<FtueAbilityExecutionDirectorBlueprint>());
    for (int tap = 0; tap < 3; ++tap) player.TapAt(yes);
    ExpectMapLessonFromItsStart();
}

TEST_F(KitchenDoorTest, SkipDuringTheChangeOfWaves) {
    Enter();
    player.PlayUntil([&] { return MaySkip() && IsShowing<FtueWaveStartedDirectorBlueprint>(); });
    AskToSkip();
    Wait(0.6); // the heroes run
    Tap("Yes");
    ExpectMapLessonFromItsStart();
}

TEST_F(KitchenDoorTest, ColourWheelStaysUntilItIsTapped) {
    Enter();
    player.PlayToLesson("colour wheel");
    Wait(20);
    Tap("Tap to continue");
    Wait(0.1);
    EXPECT_FALSE(Sees("ColourWheel"));
    EXPECT_FALSE(IsAt(CreateAnimationView));
}

TEST_F(KitchenDoorTest, ColourWheelDoesNotCoverTheQuestion) {
    Enter();
    player.PlayUntil([] { return IsAt(CreateAnimationView); });
    Wait(0.5);
    const auto wheel = Find("ColourWheel")->Get<Canvas>();
    AskToSkip();
    EXPECT_FALSE(wheel->enabled());
    Tap("No");
    Wait(0.5);
    EXPECT_TRUE(wheel->enabled());
}

TEST_F(KitchenDoorTest, VictoryClosesTheQuestionAndCanItselfBeSkipped) {
    Enter();
    player.PlayUntil(
        [] { return IsAt(WaitForCardUse) && tutorial().GetCurrentStepBehaviour()->Card->name == "thwack2"; });
    player.PlayUntil(IsShowing<FtueAbilityExecutionDirectorBlueprint>);
    AskToSkip();
    WaitFor(UiId::VictoryScreen);
    EXPECT_FALSE(Sees("Yes"));
    WaitFor("They've gone home to sulk.\nAnd that was only the doorstep.");
    Wait(0.5);
    AskToSkip();
    Tap("Yes");
    ExpectMapLessonFromItsStart();
}

} // namespace Korvane::Client
