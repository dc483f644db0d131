#include "client/foundation/input/InputBlock.h"
#include "client/foundation/scenes/ISceneService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/heroes/collection/HeroCollectionListItem.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/services/resources/PlayerResourceService.h"
#include "client/services/roster/ICharacterService.h"
#include "client/tutorial/ObjectTagService.h"
#include "client/tutorial/views/guides/FtueHighlightView.h"
#include "client/tutorial/views/stage/FtueAnimationView.h"
#include "common/tasks/MainQueue.h"
#include "engine/render/Screen.h"
#include "engine/stage/VirtualCamera.h"
#include "engine/ui/Canvas.h"
#include "tests/client/HandPlayer.h"
#include "tests/client/LateGateway.h"
#include "tests/client/TutorialPlayer.h"

// What the overlay can do beyond the game's own script.
namespace Korvane::Client {
using namespace testing;
using Sandbox::NewPlayer;

struct OverlayTest : TutorialTest {
    TutorialPlayer player{*this};

    /// The tutorial stands in the hub before the behaviours. `GoOn` runs them, up to the next `Dummy`.
    void BeginInHub(const std::string& behaviours, NewPlayer newPlayer = {}) {
        Begin(R"([{ "Id": "test", "ConditionList": [{ "Condition": "Location", "Value": "Main" }],
                    "BehaviourList": [{ "Type": "Dummy" }, )" +
                  behaviours + R"(, { "Type": "Dummy" }] }])",
              std::move(newPlayer));
        WaitFor("MainScreen");
        Wait(2);
    }
    void GoOn(double seconds = 1) {
        tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
        Wait(seconds);
    }
    static vec2 PixelOf(const std::string& tag) { return ScreenRectOf(GetObjectByTag(tag)).center(); }
    static bool CanReach(const std::string& tag) {
        const auto hit = HitTest(PixelOf(tag)).object;
        return hit && hit->IsInSubtreeOf(GetObjectByTag(tag));
    }
};

TEST_F(OverlayTest, FaultyBehaviourIsLoggedAndLeavesThePlayerFree) {
    const std::pair<const char*, const char*> faults[] = {
        {R"("Type": "ForceCloseTextDialog")", "Trying to close an text dialog without having created one."},
        {R"("Type": "HideHighlight")", "Trying to hide highlight without having created one."},
        {R"("Type": "AllowUserInteraction")", "Trying to allow user interaction without blocking it."},
        {R"("Type": "HidePointingIndication")", "Trying to hide pointing arrow without having created one."},
        {R"("Type": "ResetToMainCamera")", "Trying to Reset camera without moving it before."},
        {R"("Type": "ShowHighlight", "ObjectTag": "X")", "Object with tag X not found for use in highlight"},
        {R"("Type": "BlockUserInteractionOnRect", "ObjectTag": "X")", "for use in block user interaction"},
        {R"("Type": "SpeechBubble", "TemplatePath": "Ftue/SpeechBubble", "ObjectTag": "X", "ClickToContinue": true)",
         "for use in FtueSpeechBubbleView"},
        {R"("Type": "ShowPointingIndication", "ObjectTag": "Missing")", "Missing"},
        {R"("Type": "MoveCameraTo", "ObjectTag": "Missing")", "Missing"},
        {R"("Type": "HideUiScreen", "UiType": "ShopScreen")", "Ui with type ShopScreen was not found!"},
        {R"("Type": "ShowAbilityButton", "HideShowAbilityTag": "X")", "AbilityButton with tag X not found for use in"},
        {R"("Type": "ForceUnlockIslandAnimation", "CampaignId": "nowhere", "WaitForAnimation": true)",
         "not on the map"},
        {R"("Type": "ShowShopConfirmationDialog", "FtueResources": [{ "Name": "a" }, { "Name": "a" }])", "twice"},
    };
    std::string behaviours;
    for (const auto& [behaviour, message] : faults) behaviours += std::string("{") + behaviour + "},";
    BeginInHub(behaviours + R"({ "Type": "Dummy" })");
    for (int index = 1; const auto& [behaviour, message] : faults) {
        SCOPED_TRACE(behaviour);
        GoOn(0.2);
        EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr(message)));
        EXPECT_EQ(CurrentIndex(), index++);
        EXPECT_TRUE(CanReach("PlayButton"));
    }
}

TEST_F(OverlayTest, ShowRightAfterAHideSurvives) {
    BeginInHub(R"({ "Type": "ShowHighlight", "ObjectTag": "PlayButton", "AllowClickOnSelectedArea": false },
                  { "Type": "ShowPointingIndication", "ObjectTag": "PlayButton" }, { "Type": "Dummy" },
                  { "Type": "HidePointingIndication" }, { "Type": "HideHighlight" },
                  { "Type": "ShowPointingIndication", "ObjectTag": "HeroesButton" },
                  { "Type": "ShowHighlight", "ObjectTag": "HeroesButton", "AllowClickOnSelectedArea": true,
                    "ClickRealButton": true, "ForceParentingTarget": true },
                  { "Type": "HidePointingIndication" }, { "Type": "HideHighlight" })");
    GoOn();
    EXPECT_TRUE(CanReach("PlayButton"));
    EXPECT_FALSE(CanReach("HeroesButton"));
    GoOn(0.8);
    See("Mitten");
    EXPECT_LT(glm::distance(ScreenCenter(*Find("Point")), PixelOf("HeroesButton")), 1);
    EXPECT_LT(glm::distance(player.Hole().center(), PixelOf("HeroesButton")), 1);
    EXPECT_EQ(world.Find<FtueHighlightView>()->object().parent()->Get<Canvas>().get(),
              &GetService<IUiService>().UiCanvas());
    player.TapAt(player.Hole().center());
    Wait(1);
    EXPECT_TRUE(IsOpen(UiId::HeroCollectionScreen));
    EXPECT_FALSE(Sees("Hole") || Sees("Mitten"));
}

TEST_F(OverlayTest, HandDragsToTheSecondObject) {
    BeginInHub(R"({ "Type": "ShowPointingIndication", "ObjectTag": "PlayButton", "ObjectToMoveTag": "HeroesButton" })");
    GoOn(0.5);
    const auto isAt = [this](const char* tag) { return glm::distance(ScreenCenter(*Find("Point")), PixelOf(tag)) < 1; };
    EXPECT_TRUE(isAt("PlayButton"));
    WaitUntil("the hand is at the second object", [&] { return isAt("HeroesButton"); }, 3);
}

TEST_F(OverlayTest, HighlightComesBackFromItsTargetsCanvas) {
    BeginInHub(
        R"({ "Type": "ShowHighlight", "ObjectTag": "HeroesButton", "ForceParentingTarget": true }, { "Type": "Dummy" },
                  { "Type": "ShowHighlight", "ObjectTag": "PlayButton", "AllowClickOnSelectedArea": true })");
    GoOn();
    EXPECT_TRUE(CanReach("HeroesButton"));
    GoOn();
    EXPECT_FALSE(CanReach("HeroesButton"));
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 4);
}

TEST_F(OverlayTest, BlockersTakeTheirTouchesAndTheBackKey) {
    BeginInHub(R"({ "Type": "BlockUserInteractionOnRect", "ObjectTag": "PlayButton" }, { "Type": "Dummy" },
                  { "Type": "AllowUserInteraction" }, { "Type": "BlockUserInteraction" }, { "Type": "Dummy" },
                  { "Type": "ShowUiScreen", "UiType": "SettingsDialog", "ScreenSiblingIndex": "None" }, { "Type": "Dummy" },
                  { "Type": "AllowUserInteraction" })");
    GoOn();
    SetScreenSize({960, 720});
    Frame();
    EXPECT_FALSE(CanReach("PlayButton"));
    EXPECT_TRUE(CanReach("HeroesButton"));
    GoOn();
    EXPECT_FALSE(CanReach("HeroesButton"));
    GoOn();
    Press(Key::Escape);
    EXPECT_TRUE(IsOpen(UiId::SettingsDialog));
    GoOn();
    Press(Key::Escape);
    EXPECT_FALSE(IsOpen(UiId::SettingsDialog));
}

TEST_F(OverlayTest, DialogsTakeOnlyTheTapsThatTheyWaitFor) {
    BeginInHub(R"({ "Type": "TextDialog", "Text": "Meanwhile", "ShowBackground": true, "ClickToContinue": true },
                  { "Type": "TextDialog", "Text": "Look", "FtueCharacterSide": "Left", "FaceSprite": "cast/mogga/head" },
                  { "Type": "SpeechBubble", "TemplatePath": "Ftue/SpeechBubble", "Text": "Here", "ObjectTag": "HeroesButton",
                    "WaitAmount": 2 }, { "Type": "Dummy" }, { "Type": "ForceCloseTextDialog" })");
    GoOn(0);
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 1) << "too early";
    Wait(0.3);
    See("MainScreenText");
    {
        const LateGateway clockThatWasSetBack(std::chrono::days(300));
        player.TapAt(PixelOf("PlayButton"));
    }
    Wait(1);
    EXPECT_EQ(CurrentIndex(), 4);
    EXPECT_TRUE(CanReach("PlayButton"));
    EXPECT_GT(ScreenRectOf(*Find("Here")).min.x, 0) << "it stays on the screen";
    Wait(1.5);
    EXPECT_FALSE(Sees("Here") || Sees("Meanwhile"));
    See("Look");
    EXPECT_EQ(Find("Face")->Get<Image>()->sprite->name, "Mogga");
    GoOn();
    EXPECT_FALSE(Sees("Look"));
}

TEST_F(OverlayTest, TapCatcherWaitsForItsTimeAndItsObject) {
    BeginInHub(R"({ "Type": "WaitForUserInput", "ObjectTag": "LateButton", "WaitAmount": 1.5 })");
    GoOn();
    player.TapAt({300, 300});
    Wait(0.5);
    player.TapAt({300, 300});
    EXPECT_THAT(failures.Take(), ElementsAre(HasSubstr("LateButton")));
    EXPECT_EQ(CurrentIndex(), 1);
    GetObjectByTag("HeroesButton").tag = "LateButton";
    player.TapAt({300, 300});
    EXPECT_EQ(CurrentIndex(), 2);
    WaitFor(UiId::HeroCollectionScreen);
}

TEST_F(OverlayTest, LessonWaitsBehindASpinner) {
    BeginInHub(R"({ "Type": "ShowHighlight", "ObjectTag": "PlayButton", "AllowClickOnSelectedArea": true })");
    std::optional<UiBaseDisplay> spinner(UiId::SpinnerOverlay);
    GoOn();
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 1);
    MainQueue::Post([&] { spinner.reset(); }); // where the gateway's answer would end it
    Frame();
    EXPECT_TRUE(InputBlock::IsAnyShown()) << "or the next frame's back key would get past the lesson";
    Wait(0.5);
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 2);
}

TEST_F(OverlayTest, LessonWaitsUntilTheLoadingScreenHasGone) {
    BeginInHub(R"({ "Type": "ShowHighlight", "ObjectTag": "PlayButton", "AllowClickOnSelectedArea": true })");
    auto& cover = GetService<IUiService>().CreateAndShow(UiId::LoadingOverlay);
    Wait(1);
    cover.Close();
    const auto fade = cover.object().Get<TimelinePlayer>();
    fade->speed = 0; // as in a window until what it covers has been rasterized
    GoOn();
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 1);
    EXPECT_TRUE(InputBlock::IsAnyShown()) << "or the back key would leave the island behind it";
    fade->speed = 1;
    Wait(0.5);
    player.TapAt(PixelOf("PlayButton"));
    EXPECT_EQ(CurrentIndex(), 2);
}

TEST_F(OverlayTest, StepThatWaitsForALevelBeginsWithTheNextMainScene) {
    Begin(R"([{ "Id": "grown", "ConditionList": [{ "Condition": "MinLevel", "Value": "2" }],
                "BehaviourList": [{ "Type": "TextDialog", "Text": "Grown", "ClickToContinue": true }] }])",
          NewPlayer().Has("collectable_player_xp", 64));
    WaitFor(UiId::PlayerLevelUp);
    Wait(2);
    Tap("Hooray!");
    Wait(2);
    EXPECT_FALSE(Sees("Grown"));
    GetService<ISceneService>().LoadScene(SceneNames::Main);
    WaitFor("Grown", 3);
}

TEST_F(OverlayTest, ResetAfterTwoCameraMovesReturnsToTheMainCamera) {
    BeginInHub(R"({ "Type": "MoveCameraTo", "ObjectTag": "FirstDungeon", "Distance": 400 }, { "Type": "Dummy" },
                  { "Type": "MoveCameraTo", "UseTransform": true, "Position": [0, 900, 0], "Rotation": [90, 0, 0],
                    "UseFov": true, "Fov": 30 }, { "Type": "Dummy" }, { "Type": "ResetToMainCamera" })");
    const auto camera = Camera::Main();
    const vec3 home = camera->object().WorldPosition();
    const auto tutorialCameras = [&] {
        return std::ranges::count(world.FindAll<VirtualCamera>(), 1000,
                                  [](const auto& each) { return each->priority; });
    };
    GoOn(2);
    EXPECT_NEAR(glm::distance(camera->object().WorldPosition(), GetObjectByTag("FirstDungeon").WorldPosition()), 400,
                1);
    EXPECT_LT(glm::distance(PixelOf("FirstDungeon"), Screen::Get().size() / 2.f), 1);
    GoOn(2);
    EXPECT_LT(glm::distance(camera->object().WorldPosition(), vec3(0, 900, 0)), 1);
    EXPECT_FLOAT_EQ(camera->lens.fieldOfView, 30);
    GoOn(2);
    EXPECT_LT(glm::distance(camera->object().WorldPosition(), home), 1);
    EXPECT_EQ(tutorialCameras(), 2);
    Wait(3.5);
    EXPECT_EQ(tutorialCameras(), 0);
}

TEST_F(OverlayTest, MovesAndSwitchesObjectsAndScreens) {
    BeginInHub(
        R"({ "Type": "SetTransform", "ObjectTag": "FirstDungeon", "Position": [1, 2, 3], "Rotation": [0, 90, 0], "Scale": 2 },
                  { "Type": "DisableObject", "ObjectTag": "PlayButton" },
                  { "Type": "CreateAnimationView", "TemplatePath": "Ftue/ColourWheel", "ObjectTag": "FirstDungeon",
                    "ForceParentingTarget": true, "Destroy": true },
                  { "Type": "CloseUiScreen", "UiType": "ShopScreen" }, { "Type": "Dummy" },
                  { "Type": "EnableObject", "ObjectTag": "PlayButton" }, { "Type": "HideUiScreen", "UiType": "MainScreen" },
                  { "Type": "Dummy" }, { "Type": "ShowUiScreen", "UiType": "MainScreen", "ScreenSiblingIndex": "LastSibling" })");
    GoOn(6);
    const auto& place = GetObjectByTag("FirstDungeon");
    EXPECT_EQ(place.position, vec3(1, 2, 3));
    EXPECT_EQ(place.angles, vec3(0, 90, 0));
    EXPECT_EQ(place.scale, vec3(2));
    EXPECT_TRUE(place.GetInChildren<FtueAnimationView>()) << "only an awaited animation is destroyed";
    EXPECT_FALSE(Sees("PlayButton"));
    GoOn();
    EXPECT_FALSE(Sees("HeroesButton"));
    GoOn();
    See("PlayButton");
    EXPECT_EQ(CurrentIndex(), 10);
}

TEST_F(OverlayTest, AwaitedAnimationHoldsTheTutorialAndGoesWhenItEnds) {
    BeginInHub(R"({ "Type": "CreateAnimationView", "TemplatePath": "Ftue/ColourWheel", "WaitForAnimation": true,
                    "Destroy": true })");
    GoOn(2);
    EXPECT_EQ(CurrentIndex(), 1);
    Find("ColourWheel")->Get<TimelinePlayer>()->Stop();
    Frame();
    EXPECT_EQ(CurrentIndex(), 2);
    EXPECT_FALSE(Sees("ColourWheel"));
}

TEST_F(OverlayTest, TagsTheHeroCardThatIsShownAndThePoolForgetsIt) {
    BeginInHub(R"({ "Type": "SetTagOnHeroCollectionItem", "Character": "Mogga", "ObjectTag": "Gardener" })");
    auto& hidden = SceneObject::Make("Hidden");
    hidden.MakePersistent();
    hidden.SetFirstSibling();
    hidden.SetActive(false);
    hidden.Add<HeroCollectionListItem>().CharacterModel = Hero("Mogga");
    Tap("HeroesButton");
    WaitFor(UiId::HeroCollectionScreen);
    GoOn();
    EXPECT_TRUE(CanReach("Gardener"));
    Press(Key::Escape);
    Wait(1);
    EXPECT_FALSE(world.FindByTag("Gardener"));
}

TEST_F(OverlayTest, UnlockAnimationHoldsTheTutorialUntilItEnds) {
    BeginInHub(R"({ "Type": "ForceUnlockIslandAnimation", "CampaignId": "harbour", "WaitForAnimation": true })");
    auto& map = GetService<LabyrinthService>();
    GoOn(2);
    EXPECT_EQ(CurrentIndex(), 1);
    WaitForBehaviour(FtueStepBehaviourType::Dummy);
    EXPECT_FALSE(map.IsUnlockIslandAnimation);
    EXPECT_EQ(map.CurrentIslandId.Value(), "harbour");
}

TEST_F(OverlayTest, ScriptedShopConfirmationAndChestChangeNoBalance) {
    const std::string
        product =
            R"({ "Category": "Chest", "Name": "Practice Chest", "Amount": 1, "LocalizedPrice": "$0.99", "Tag": "Practice" })",
        resources =
            R"("FtueResources": [{ "Name": "currency_soft", "Amount": 250 }, { "Name": "currency_hard", "Amount": 900 }])";
    BeginInHub(R"({ "Type": "ForceGoToShop", "FtueShopProducts": [)" + product + R"(] }, { "Type": "Dummy" },
                  { "Type": "ShowShopConfirmationDialog", "FtueShopProduct": )" +
               product + "," + resources + R"( }, { "Type": "Dummy" },
                  { "Type": "ShowRewardsScreen", )" +
               resources + "}");
    const auto balances = [] {
        const auto& all = GetService<PlayerResourceService>();
        return std::pair(all.Get("currency_soft")->Amount, all.Get("currency_hard")->Amount);
    };
    const auto before = balances();
    GoOn(3);
    ASSERT_TRUE(CanReach("Practice"));
    player.TapAt(PixelOf("Practice"));
    GoOn();
    ASSERT_TRUE(IsOpen(UiId::PurchaseConfirmationDialog));
    player.TapAt(ScreenCenter(*GetService<IUiService>().Current()->object().Find("Buy")));
    Wait(1);
    EXPECT_FALSE(IsOpen(UiId::PurchaseConfirmationDialog));
    GoOn();
    ASSERT_TRUE(IsOpen(UiId::RewardsScreen));
    EXPECT_EQ(&GetObjectByObjectTag(ObjectTag::RewardsViewStep), &GetService<IUiService>().Current()->object());
    for (int taps = 0; taps < 10 && !Sees("Continue"); ++taps, Wait(1.5)) player.TapAt(Screen::Get().size() / 2.f);
    Tap("Continue");
    Wait(1);
    EXPECT_EQ(balances(), before);
    EXPECT_THROW(GetObjectByObjectTag(ObjectTag::RewardsViewStep), ArgumentNullException);
}

TEST_F(OverlayTest, HiddenShopIsBroughtBackAndNoneOpensWithoutAConnection) {
    BeginInHub(R"({ "Type": "ShowUiScreen", "UiType": "ShopScreen", "Hidden": true, "ScreenSiblingIndex": "None" },
                  { "Type": "Dummy" }, { "Type": "ForceGoToShop" }, { "Type": "Dummy" },
                  { "Type": "CloseUiScreen", "UiType": "ShopScreen" }, { "Type": "ForceGoToShop" })");
    GoOn(2);
    const auto shop = GetService<IUiService>().GetById(UiId::ShopScreen);
    EXPECT_EQ(shop->object().scale, vec3(0));
    GoOn();
    EXPECT_EQ(shop->object().scale, vec3(1));
    gateway->Fail("health", {.status = 503});
    GoOn();
    EXPECT_TRUE(IsOpen(UiId::ConnectionError));
    EXPECT_FALSE(IsOpen(UiId::ShopScreen));
    EXPECT_TRUE(IsAt(FtueStepBehaviourType::ForceGoToShop));
}

TEST_F(OverlayTest, AnyMoveAndTheSkippedTurnEachWaitForTheirOwnGesture) {
    Begin(
        R"([{ "Id": "battle", "ConditionList": [{ "Condition": "Location", "Value": "FtueHybridCombat" }], "BehaviourList": [
        { "Type": "ForceGoToFtueCombat", "CampaignId": "meadow", "DungeonId": "tutorial", "Characters": ["Bram", "Fenna"] },
        { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueHybridCombatInitializedDirectorBlueprint" } },
        { "Type": "AddCombatDirector",
          "CombatDirectorBlueprint": { "type": "FtueHybridWaveStartedDirectorBlueprint", "EnvironmentId": "Meadow" } },
        { "Type": "AddCard", "Card": { "Id": "gravel", "Ability": { "Id": "Fenna/Handful of Gravel" } } },
        { "Type": "AddCard", "Card": { "Id": "thwack", "Ability": { "Id": "Bram/Solid Thwack" } } },
        { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueHybridTurnStartedDirectorBlueprint" } },
        { "Type": "WaitForAnyCardMove" }, { "Type": "WaitForSkipMovement" }, { "Type": "Dummy" }] }])");
    const HandPlayer hand{*this};
    WaitForBehaviour(FtueStepBehaviourType::WaitForAnyCardMove);
    Wait(2);
    hand.TapCard(0);
    Tap("SkipButton");
    EXPECT_TRUE(IsAt(FtueStepBehaviourType::WaitForAnyCardMove));
    EXPECT_FALSE(Find("SkipButton")->Get<Button>()->interactable);
    hand.DragCard(0, 1);
    Wait(1);
    hand.TapCard(0);
    EXPECT_TRUE(IsAt(FtueStepBehaviourType::WaitForSkipMovement));
    Tap("SkipButton");
    EXPECT_TRUE(IsAt(FtueStepBehaviourType::Dummy));
}

TEST_F(OverlayTest, JumpThatIsUnderWayIsNotStartedAgain) {
    BeginInHub(
        R"({ "Type": "ForceGoToCombat", "CampaignId": "meadow", "DungeonId": "meadow_01", "Characters": ["Mogga", "Bram"] },
                  { "Type": "Dummy" })");
    GoOn(0);
    tutorial().TryExecuteBehaviour();
    WaitUntil("the loading screen opens", [] { return IsOpen(UiId::LoadingOverlay); });
    EXPECT_TRUE(IsOpen(UiId::MainScreen)) << "the loading screen fades in over it";
    WaitFor("Your turn");
    EXPECT_EQ(CurrentIndex(), 2);
    EXPECT_THAT(gateway->Requests(), Contains(StartsWith("POST player/teams/")).Times(1));
    EXPECT_EQ(GetService<CombatService>().CombatModel.CurrentCombatants.size(), 2u);
}

TEST_F(OverlayTest, StartUpLosesNoFirstTimeBehaviour) {
    gateway.emplace();
    StartTutorial(data, *gateway, R"([
        { "Id": "first", "ConditionList": [{ "Condition": "FirstTimeInGame" }], "BehaviourList": [
            { "Type": "SetCurrentIslandOnLabyrinth" }, { "Type": "PlayerLevelUp" }, { "Type": "SetCurrentIslandOnLabyrinth" }] },
        { "Id": "second", "ConditionList": [{ "Condition": "Location", "Value": "Main" }], "BehaviourList": [
            { "Type": "PlayerStartDungeon" }, { "Type": "Dummy" }] }])");
    using enum FtueStepBehaviourType;
    std::vector<FtueStepBehaviourType> executed;
    const auto listening = tutorial().OnExecuteStepBehaviour.Subscribe(
        [&](const FtueStepBehaviour& behaviour, const std::string&) { executed.push_back(behaviour.Type); });
    EnterHub();
    EXPECT_THAT(executed, ElementsAre(SetCurrentIslandOnLabyrinth, PlayerLevelUp, SetCurrentIslandOnLabyrinth,
                                      PlayerStartDungeon));
}

} // namespace Korvane::Client
