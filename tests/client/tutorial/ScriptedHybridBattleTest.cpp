#include "client/presentation/fighters/CharacterView.h"
#include "client/widgets/ParticleSystemPoolable.h"
#include "engine/animation/animator/Animator.h"
#include "tests/client/tutorial/ScriptedScenesTest.h"
#include <fmt/format.h>

namespace Korvane::Client {
using testing::ElementsAre, testing::HasSubstr;

/// Scripts of the tests' own, for what the game's script leaves out.
struct ScriptedHybridBattleTest : ScriptedScenesTest {
    static std::string Director(std::string_view kind, std::string_view fields = "") {
        return fmt::format(R"({{ "Type": "AddCombatDirector",
            "CombatDirectorBlueprint": {{ {} "type": "FtueHybrid{}DirectorBlueprint" }} }},)",
                           fields, kind);
    }
    static std::string Opening(bool waitsForLanding = false) {
        return Director("CombatInitialized") +
               Director("WaveStarted",
                        fmt::format(R"("EnvironmentId": "Meadow", "WaitForLandingAbility": {},)", waitsForLanding));
    }
    /// The script ends with a `Dummy`.
    static std::string Script(const std::string& behaviours, std::string_view jumpFields = "") {
        return fmt::format(
            R"([{{ "Id": "battle", "ConditionList": [{{ "Condition": "Location", "Value": "FtueHybridCombat" }}],
            "BehaviourList": [{{ "Type": "ForceGoToFtueCombat", "CampaignId": "meadow", "DungeonId": "tutorial", {}
                                "Characters": [{{ "Id": "Fenna" }}, {{ "Id": "Bram" }}] }}, {} {{ "Type": "Dummy" }}] }}])",
            jumpFields, behaviours);
    }
    static CharacterView& ViewOf(const std::string& tag) { return *GetObjectByTag(tag).Get<CharacterView>(); }
};

TEST_F(ScriptedHybridBattleTest, LandsHidesAndAnimatesItsCombatants) {
    Begin(Script(Opening(true) + R"({ "Type": "Dummy" },)" + Director("AbilityExecution", R"(
        "Card": { "Ability": { "Id": "Fenna/First Stone" } }, "CurrentCharacter": { "Id": "Fenna" }, "SelectedCharacter": { "Id": "Dust Bunny" },
        "FtueAbilityEffects": [{ "StatType": "Health", "CharacterTarget": { "Id": "Dust Bunny" }, "AmountModified": -40, "Delta": -40, "CurrentValue": 100 },
                               { "StatType": "Shield", "CharacterTarget": { "Id": "Bram" }, "AmountModified": 50, "Delta": 50, "CurrentValue": 50 }],)") +
                 R"({ "Type": "Dummy" },)" + Director("TurnStarted") + R"(
        { "Type": "HideCharacter", "Character": { "Id": "Dust Bunny" } },
        { "Type": "ShowCombatantHealthBar", "Character": { "Id": "Overtired Ox" }, "ShowHealthBar": false },
        { "Type": "PlayCombatantAnimation", "Character": { "Id": "Overtired Ox" }, "Animation": "Run" },
        { "Type": "SetCombatantHealth", "Character": { "Id": "Fenna" }, "HealthAmount": 300 },
        { "Type": "SetTargetOnCharacter", "Character": { "Id": "Fenna" } },
        { "Type": "Dummy" },
        { "Type": "ShowCharacter", "Character": { "Id": "Dust Bunny" } },
        { "Type": "SetTargetOnCharacter", "Character": { "Id": "Dust Bunny" } },)"),
          Sandbox::NewPlayer().Level(5).Owns("Bram", {.level = 5}));
    WaitForBehaviour(FtueStepBehaviourType::Dummy);
    EXPECT_THAT(ShownHealth(), ElementsAre(140, 270)); // the heroes wait for the landing
    GoOn();
    GoOn();
    Wait(0.5);
    EXPECT_THAT(ShownHealth(), ElementsAre(300, 900)); // Bram's own level doesn't count
    EXPECT_FALSE(ViewOf("NpcCharacter0").object().ActiveInScene());
    EXPECT_EQ(ViewOf("NpcCharacter1").Animator().state(), "Run");
    EXPECT_FALSE(Sees("TargetMarker"));
    GoOn();
    EXPECT_THAT(ShownHealth(), ElementsAre(100, 300, 900));
    See("TargetMarker");
}

TEST_F(ScriptedHybridBattleTest, PlayedCardFlashesItsHeroAndARemovedOneLeavesTheHand) {
    constexpr auto Thwack = R"("Card": { "Id": "thwack", "Ability": { "Id": "Bram/Solid Thwack" } })";
    constexpr auto Gravel = R"("Card": { "Id": "gravel", "Ability": { "Id": "Fenna/Handful of Gravel" } })";
    Begin(Script(Opening() +
                 fmt::format(R"({{ "Type": "AddCard", {} }}, {{ "Type": "AddCard", {} }},)", Thwack, Gravel) +
                 Director("TurnStarted") +
                 fmt::format(R"({{ "Type": "WaitForAnyCardUse" }}, {{ "Type": "Dummy" }},
        {{ "Type": "RemoveCard", {0}, "CardLostReason": "Reshuffle" }}, {{ "Type": "RemoveCard", {0} }},)",
                             Thwack)));
    WaitForBehaviour(FtueStepBehaviourType::WaitForAnyCardUse);
    Wait(1.5);
    hand.TapCard(0);
    EXPECT_TRUE(ViewOf("PlayerCharacter1").object().GetInChildren<ParticleSystemPoolable>());
    EXPECT_FALSE(ViewOf("PlayerCharacter0").object().GetInChildren<ParticleSystemPoolable>());
    GoOn();
    Wait(1.5);
    ASSERT_EQ(hand.Cards().size(), 1);
    EXPECT_EQ(hand.Cards()[0]->CardId, AsGuid("gravel"));
}

TEST_F(ScriptedHybridBattleTest, ContinuesBehindTheLoadingOverlayAfterItsRewards) {
    Begin(Script(Opening() + Director("CombatEnded", R"("ShowWinRewardScreen": true,
                                            "Rewards": [{ "ResourceId": "currency_soft", "Quantity": 77 }],)") +
                 R"({ "Type": "Dummy" }, { "Type": "SetCurrentIslandOnLabyrinth" }, { "Type": "ForceGoToMain" },)"));
    WaitFor(UiId::VictoryScreen);
    hand.LeaveEndScreens();
    Wait(2);
    EXPECT_TRUE(IsOpen(UiId::LoadingOverlay) && IsLoaded(SceneNames::FtueHybridCombat));
    GoOn();
    WaitForScene(SceneNames::Main);
    EXPECT_EQ(CountRequests("POST combat/resolve"), 0);
}

TEST_F(ScriptedHybridBattleTest, ItsScreenGoesWithItOnADirectJump) {
    Begin(Script(Opening() + R"({ "Type": "ForceGoToFtueLabyrinth" },)"));
    WaitForScene(SceneNames::FtueLabyrinth);
    EXPECT_FALSE(IsOpen(UiId::CombatHybrid));
}

TEST_F(ScriptedHybridBattleTest, FaultyBehaviourIsLoggedAndTheTutorialStays) {
    const auto ability = [](std::string_view id, std::string_view current, std::string_view target) {
        return Director("AbilityExecution", fmt::format(R"("Card": {{ "Ability": {{ "Id": "{}" }} }},
            "CurrentCharacter": {{ "Id": "{}" }}, "SelectedCharacter": {{ "Id": "Bram" }},
            "FtueAbilityEffects": [{{ "StatType": "Speed", "CharacterTarget": {{ "Id": "{}" }} }}],)",
                                                        id, current, target));
    };
    const std::pair<std::string, std::string> faults[] = {
        {ability("Cartwheel", "Bram", "Bram"), "is not on the blueprints"},
        {ability("Nibble", "Mogga", "Bram"), "Combatant with Guid " + AsGuid("Mogga").ToString() + " was not found"},
        {ability("Nibble", "Bram", "Rusty Alarm"), AsGuid("Rusty Alarm").ToString()},
        {R"({ "Type": "AddCard", "Card": { "Ability": { "Id": "Cartwheel" } } },)", "is not on the blueprints"},
        {R"({ "Type": "MergeCard", "Card": { "Ability": { "Id": "Nibble" } } },)", "two cards"},
        {Director("WaveStarted", R"("CurrentWaveIndex": 2,)"), "waveIndex"}};
    std::string behaviours = Opening() + R"({ "Type": "Dummy" },)";
    for (const auto& [behaviour, message] : faults) behaviours += behaviour;
    Begin(Script(behaviours));
    WaitForBehaviour(FtueStepBehaviourType::Dummy);
    for (const auto& [behaviour, message] : faults) {
        const auto index = CurrentIndex() + 1;
        tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
        Wait(0.5);
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr(message)));
        EXPECT_EQ(CurrentIndex(), index);
    }
}

TEST_F(ScriptedHybridBattleTest, FaultBeforeTheFirstWaveLiftsTheLoadingScreen) {
    Begin(Script(Opening(), R"("UseDefaultCombatants": true,)"));
    WaitForScene(SceneNames::FtueHybridCombat);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("Parameter not set on director for Ftue!")));
    EXPECT_EQ(CurrentIndex(), 1);
}

TEST_F(ScriptedHybridBattleTest, FailedStartEndsInTheConnectionError) {
    auto script = Script(Opening());
    script.replace(script.find("Bram"), 4, "Nobody");
    Begin(script);
    WaitFor(UiId::ConnectionError);
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("a battle")));
    EXPECT_EQ(Topmost(), UiId::ConnectionError);
}

TEST_F(ScriptedHybridBattleTest, BackKeyAsksNothing) {
    Begin(Script(Opening()));
    WaitForBehaviour(FtueStepBehaviourType::Dummy);
    Press(Key::Escape);
    EXPECT_FALSE(IsOpen(UiId::GenericDialog) || Sees("Back"));
}

} // namespace Korvane::Client
