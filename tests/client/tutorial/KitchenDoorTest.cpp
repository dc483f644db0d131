#include "client/foundation/state/LocalPersistentDataWrapper.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/tutorial/FtueDirectorBlueprints.h"
#include "engine/device/Folders.h"
#include "engine/ui/Canvas.h"
#include "tests/client/TutorialPlayer.h"
#include "tests/client/tutorial/ScriptedScenesTest.h"
#include "tests/common/GameDataScope.h"
#include <fmt/format.h>

namespace Korvane::Client {
using enum FtueStepBehaviourType;

/// Plays the scripted battle of the game's own script.
struct KitchenDoorTest : ScriptedScenesTest {
    TutorialPlayer player{*this};

    void Enter() {
        Folders::SetData(data.path);
        LocalPersistentDataWrapper().Save(FtueStepsCompleted::FileName, FtueStepsCompleted{{"story"}});
        const GameDataScope gameData;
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
        WaitFor("The draught went that way.\nFour islands, and we start with the nearest.", 5);
        EXPECT_EQ(CurrentStep(), "map");
        EXPECT_TRUE(GetService<LabyrinthService>().IsOnExhibitionMode.Value());
        EXPECT_EQ(Topmost(), UiId::MainScreen);
    }
};

TEST_F(KitchenDoorTest, BarsMetersAndHandShowTheScriptsNumbers) {
    Enter();
    const auto& script = tutorial().GetCurrentStep()->BehaviourList;
    const auto& team = script.front().Characters;
    int lessons = 0;
    player.beforeActing = [&](auto&) {
        if (!IsAt(WaitForCardUse) && !IsAt(WaitForCardMove)) return;
        ++lessons;
        std::map<std::string, int> heroes, enemies, meters;
        for (const auto& hero : team) heroes[hero->name] = FullHealthOf(hero->name);
        std::size_t cards = 0;
        for (const auto& behaviour : std::span(script).first(CurrentIndex())) {
            if (behaviour.Type == SetCombatantHealth) heroes[behaviour.Character->name] = behaviour.HealthAmount;
            if (behaviour.Type == AddCard) ++cards;
            if (behaviour.Type == WaitForCardUse || behaviour.Type == MergeCard) --cards;
            const auto* shown = behaviour.CombatDirectorBlueprint.get();
            if (dynamic_cast<const FtueWaveStartedDirectorBlueprint*>(shown)) enemies.clear();
            const auto* ability = dynamic_cast<const FtueHybridAbilityExecutionDirectorBlueprint*>(shown);
            if (!ability) continue;
            for (const auto& effect : ability->FtueAbilityEffects)
                (heroes.contains(effect.CharacterTarget->name) ? heroes : enemies)[effect.CharacterTarget->name] =
                    int(effect.CurrentValue);
            for (const auto& meter : ability->UltimateMeter) meters[meter.Character->name] = meter.CurrentCharge;
        }
        SCOPED_TRACE(CurrentIndex());
        EXPECT_EQ(hand.Cards().size(), cards);
        for (std::size_t i = 0; i < team.size(); ++i) {
            EXPECT_EQ(BarOf("Player", i).CurrentHealth(), heroes[team[i]->name]);
            EXPECT_EQ(MeterOf(i), meters[team[i]->name]);
        }
        for (const auto& [name, health] : enemies)
            if (health > 0) EXPECT_THAT(ShownHealth(), testing::Contains(health)) << name;
    };
    player.PlayToStep("map");
    EXPECT_GT(lessons, 5);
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
    Wait(2.8); // the sweep over the screen passes
    ASSERT_TRUE(IsShowing<FtueWaveStartedDirectorBlueprint>());
    Tap("Yes");
    ExpectMapLessonFromItsStart();
}

TEST_F(KitchenDoorTest, ColourWheelStaysUntilItIsTapped) {
    Enter();
    player.PlayToLesson("colour wheel");
    Wait(20);
    See("Tap to continue");
    EXPECT_TRUE(IsAt(WaitForUserInput));
    player.TapAt({300, 300});
    EXPECT_FALSE(Sees("ColourWheel"));
    EXPECT_FALSE(IsAt(WaitForUserInput));
}

TEST_F(KitchenDoorTest, ColourWheelDoesNotCoverTheQuestion) {
    Enter();
    player.PlayUntil([] { return IsAt(WaitForUserInput); });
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
    player.PlayToLesson("play stronger colour"); // the last card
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
