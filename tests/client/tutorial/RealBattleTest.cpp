#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/map/labyrinth/layout/IslandSettings.h"
#include "client/tutorial/scenes/FtueRealCombatHybridScene.h"
#include "tests/client/tutorial/ScriptedScenesTest.h"
#include <fmt/format.h>

namespace Korvane::Client {

struct RealBattleTest : ScriptedScenesTest {
    /// Jumps from the hub into meadow_01. `rest` are the steps that follow.
    void Jump(std::string_view location, std::string_view rest) {
        Begin(fmt::format(R"([{{ "Id": "jump", "ConditionList": [{{ "Condition": "Location", "Value": "Main" }}],
            "BehaviourList": [{{ "Type": "ForceGoToCombat", "Location": "{}", "CampaignId": "meadow", "DungeonId": "meadow_01",
                                "Characters": [{{ "Id": "Bram" }}, {{ "Id": "Fenna" }}, {{ "Id": "Mogga" }}] }}] }}, {}])",
                          location, rest));
    }
    static constexpr auto BattleStep = R"({ "Id": "battle", "BehaviourList": [{ "Type": "Dummy" }],
        "ConditionList": [{ "Condition": "Location", "Value": "FtueRealHybridCombat" }] })";
    void Quit() {
        Press(Key::Escape);
        Wait(0.6);
        Tap("Yes");
    }
};

TEST_F(RealBattleTest, IsPlayedFreelyAndLeadsToTheLabyrinthWithAnIsland) {
    Jump("FtueLabyrinth", std::string(BattleStep) + R"(,
      { "Id": "island", "ConditionList": [{ "Condition": "Location", "Value": "FtueLabyrinth" }], "BehaviourList": [
        { "Type": "LoadIsland", "CampaignId": "MeadowYellow" }, { "Type": "Dummy" }, { "Type": "ShowUiScreen", "UiType": "LoadingOverlay" },
        { "Type": "SetCurrentIslandOnLabyrinth" }, { "Type": "ForceGoToMain" }] })");
    WaitForScene(SceneNames::FtueHybridCombat);
    hand.WaitForMove();
    EXPECT_TRUE(world.Find<FtueRealCombatHybridScene>());
    EXPECT_FALSE(Sees("Back"));
    hand.PlayToTheEnd();
    ASSERT_TRUE(IsOpen(UiId::VictoryScreen));
    EXPECT_EQ(CountRequests("POST combat/resolve"), 1);
    hand.LeaveEndScreens();

    WaitForScene(SceneNames::FtueLabyrinth);
    WaitUntil("the island is there", [] { return CurrentStep() == "island" && CurrentIndex() == 1; });
    Wait(1);
    EXPECT_EQ(world.FindAll<IslandSettings>().size(), 1);

    tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
    WaitForScene(SceneNames::Main);
}

TEST_F(RealBattleTest, LeadsToTheOrdinaryBattle) {
    Jump("Combat", BattleStep);
    WaitForScene(SceneNames::FtueHybridCombat);
    hand.WaitForMove();
    Quit();
    WaitForScene(SceneNames::CombatHybrid);
    EXPECT_TRUE(hand.WaitForMove());
    See("Back");
    EXPECT_EQ(CountRequests("POST combat/start"), 2);

    Tap("SkipButton"); // no lesson waits for it
    EXPECT_TRUE(hand.CanAct());
    GetService<CombatService>().CombatModel.Deck.clear(); // nothing else is left to do
    Frame();
    Tap("SkipButton");
    WaitFor("Enemy turn");
}

TEST_F(RealBattleTest, ReportsALocationThatIsNoExit) {
    Jump("FtueClassicCombat", BattleStep);
    WaitForScene(SceneNames::FtueHybridCombat);
    hand.WaitForMove();
    Quit();
    Wait(2);
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("Location")));
    EXPECT_TRUE(IsLoaded(SceneNames::FtueHybridCombat));
    EXPECT_EQ(CurrentStep(), "battle");
}

TEST_F(RealBattleTest, OrdinaryBattleGoesOnAfterAFailingBehaviour) {
    Jump("Main", R"({ "Id": "battle", "ConditionList": [{ "Condition": "Location", "Value": "Combat" }],
                      "BehaviourList": [{ "Type": "EnableObject", "ObjectTag": "Nowhere" }] })");
    WaitForScene(SceneNames::CombatHybrid);
    EXPECT_TRUE(hand.WaitForMove());
    EXPECT_THAT(failures.Take(), testing::ElementsAre(testing::HasSubstr("Nowhere")));
    EXPECT_EQ(CurrentStep(), "battle");
}

struct FtueLabyrinthTest : ScriptedScenesTest {};

/// Without a location the next step begins before the scene has loaded.
TEST_F(FtueLabyrinthTest, LoadsItsIslandOnceAndLeavesTheHubItsPools) {
    Begin(R"([{ "Id": "jump", "ConditionList": [{ "Condition": "Location", "Value": "FtueLabyrinth" }],
                "BehaviourList": [{ "Type": "ForceGoToFtueLabyrinth" }] },
              { "Id": "island", "BehaviourList": [{ "Type": "LoadIsland", "CampaignId": "MeadowYellow" }, { "Type": "Dummy" },
                { "Type": "ShowUiScreen", "UiType": "LoadingOverlay" }, { "Type": "ForceGoToMain" }] }])");
    WaitForScene(SceneNames::FtueLabyrinth);
    WaitForBehaviour(FtueStepBehaviourType::Dummy);
    Wait(1);
    EXPECT_EQ(world.FindAll<IslandSettings>().size(), 1);

    tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
    WaitForScene(SceneNames::Main);
    Tap("Heroes");
    WaitFor(UiId::HeroCollectionScreen);
    EXPECT_THAT(world.FindAll<HeroCollectionListItem>(), testing::Not(testing::IsEmpty()));
}

} // namespace Korvane::Client
