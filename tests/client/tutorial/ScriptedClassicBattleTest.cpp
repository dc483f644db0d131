#include "client/combat/classic/CombatClassicScreen.h"
#include "client/combat/hud/classic/AbilityButton.h"
#include "client/combat/hud/turn_order/TurnOrderPresenter.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/roster/ICharacterService.h"
#include "client/services/roster/TeamService.h"
#include "tests/client/tutorial/ScriptedScenesTest.h"

namespace Korvane::Client {
using testing::ElementsAre;

static constexpr auto ClassicLesson = R"([{ "Id": "classic",
  "ConditionList": [{ "Condition": "Location", "Value": "FtueClassicCombat" }], "BehaviourList": [
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicCombatInitializedDirectorBlueprint" } },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicWaveStartedDirectorBlueprint", "EnvironmentId": "Meadow" } },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicTurnStartedDirectorBlueprint", "CurrentCharacterGuid": "Fenna",
    "TurnOrderList": [{ "CharacterGuid": "Fenna" }, { "CharacterGuid": "Dust Bunny", "CurrentIndex": 1 }, { "CharacterGuid": "Mogga", "CurrentIndex": 2 }] } },
  { "Type": "HideAbilityButton", "HideShowAbilityTag": "AbilityButton3" },
  { "Type": "AbilityButtonNotInteractable", "HideShowAbilityTag": "AbilityButton0" },
  { "Type": "AbilityButtonNotInteractable", "HideShowAbilityTag": "AbilityButton2" },
  { "Type": "ShowAbilityButtonCooldown", "HideShowAbilityTag": "AbilityButton2", "AbilityButtonCooldown": 7 },
  { "Type": "SetTargetOnCharacter", "Character": { "Id": "Dust Bunny" } },
  { "Type": "WaitForAbilityButtonPress", "HideShowAbilityTag": "AbilityButton1" },
  { "Type": "SetTargetOnCharacter" },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicAbilityExecutionDirectorBlueprint",
    "AbilityGuid": "Fenna/Handful of Gravel", "CurrentCharacterGuid": "Fenna", "SelectedCharacterGuid": "Dust Bunny",
    "TargetCharacterGuid": ["Dust Bunny", "Overtired Ox"],
    "FtueAbilityEffects": [
      { "StatType": "Health", "CharacterTarget": { "Id": "Dust Bunny" }, "AmountModified": -150, "Delta": -140, "CurrentValue": 0 },
      { "StatType": "Health", "CharacterTarget": { "Id": "Overtired Ox" }, "AmountModified": -150, "Delta": -150, "CurrentValue": 120 }],
    "FtueBuffEffect": [{ "Type": "DamageOverTimeEffect", "CharacterTarget": "Overtired Ox", "Duration": 2 }] } },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicTurnStartedDirectorBlueprint", "CurrentCharacterGuid": "Mogga",
    "TurnOrderList": [{ "MovementCommandType": "Die", "CharacterGuid": "Dust Bunny", "CurrentIndex": 1 }, { "MovementCommandType": "Exit", "CharacterGuid": "Fenna" },
      { "MovementCommandType": "Move", "CharacterGuid": "Mogga", "CurrentIndex": 2 }, { "CharacterGuid": "Overtired Ox", "CurrentIndex": 1 },
      { "CharacterGuid": "Nobody", "CurrentIndex": 3 }] } },
  { "Type": "ShowAbilityButton", "HideShowAbilityTag": "AbilityButton3" },
  { "Type": "AbilityButtonInteractable", "HideShowAbilityTag": "AbilityButton3" },
  { "Type": "WaitForAbilityButtonPress", "HideShowAbilityTag": "AbilityButton3" },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicAbilityExecutionDirectorBlueprint",
    "AbilityGuid": "Mogga/Solid Thwack", "CurrentCharacterGuid": "Mogga", "SelectedCharacterGuid": "Overtired Ox", "TargetCharacterGuid": ["Overtired Ox"],
    "FtueAbilityEffects": [{ "StatType": "Health", "CharacterTarget": { "Id": "Overtired Ox" }, "AmountModified": -55, "Delta": -55, "CurrentValue": 65 }],
    "FtueBuffEffect": [{ "Type": "DamageOverTimeEffect", "CharacterTarget": "Overtired Ox", "Remove": true }] } },
  { "Type": "AddCard", "Card": { "Id": "card", "Ability": { "Id": "Bram/Solid Thwack" } } },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueHybridTurnStartedDirectorBlueprint" } },
  { "Type": "AddCombatDirector", "CombatDirectorBlueprint": { "type": "FtueClassicCombatEndedDirectorBlueprint",
    "ShowWinRewardScreen": true, "Rewards": [{ "ResourceId": "currency_soft", "Quantity": 77 }] } },
  { "Type": "ForceGoToMain" } ] }])";

struct ScriptedClassicBattleTest : ScriptedScenesTest {
    /// No jump leads to this scene.
    void Enter() {
        Begin(ClassicLesson);
        WaitForScene(SceneNames::Main);
        auto& global = GetService<GlobalStateService>();
        global.CurrentDungeonIdState.Update("tutorial");
        global.PlayerTeamIdState.Update(GetService<TeamService>().GetPlayerTeam()->Team()->Id);
        GetService<IUiService>().CreateAndShow(UiId::LoadingOverlay);
        GetService<IUiService>().CloseAllExceptCurrent();
        GetService<ISceneService>().LoadScene(SceneNames::FtueClassicCombat);
    }
    void WaitForPress() {
        WaitForBehaviour(FtueStepBehaviourType::WaitForAbilityButtonPress);
        Wait(3);
    }
    void ExpectStrip(const std::vector<std::string>& characters) {
        const auto& strip = world.Find<CombatClassicScreen>()->TurnOrder();
        for (int slot = 0; const auto& name : characters) {
            const auto& assetId = GetService<ICharacterService>().Get(AsGuid(name))->Blueprint->AssetId;
            EXPECT_EQ(strip.IconAt(slot++)->Avatar(), GetService<CharacterAvatarIconLoader>().Load(assetId)) << name;
        }
        EXPECT_FALSE(strip.IconAt(int(characters.size())));
    }
    std::ptrdiff_t CountBuffIcons() {
        return std::ranges::count_if(world.FindAll<BuffView>(), [](auto& it) { return it->object().ActiveInScene(); });
    }
};

TEST_F(ScriptedClassicBattleTest, ShowsItsScriptUpToRewardsThatAreNotPaid) {
    Enter();
    WaitForPress();
    ExpectStrip({"Fenna", "Dust Bunny", "Mogga"});
    See("7");
    EXPECT_FALSE(Sees("Back") || Sees("Speed"));
    const auto waiting = CurrentIndex();
    for (const auto* other : {"Ability0", "Ability2", "Ability3"}) TapAt(ScreenCenter(*Find(other)));
    EXPECT_EQ(CurrentIndex(), waiting);

    Tap("Ability1");
    WaitForPress();
    ExpectStrip({"Mogga", "Overtired Ox"});
    EXPECT_TRUE(world.Find<CombatClassicScreen>()->TurnOrder().IconAt(3)); // a stranger gets the error avatar
    EXPECT_THAT(ShownHealth(),
                testing::UnorderedElementsAre(120, FullHealthOf("Bram"), FullHealthOf("Fenna"), FullHealthOf("Mogga")));
    EXPECT_EQ(CountBuffIcons(), 1);

    Tap("Ability3");
    for (const auto stays : {FtueStepBehaviourType::AddCard, FtueStepBehaviourType::AddCombatDirector}) {
        WaitForBehaviour(stays); // what belongs to the other mode is not executed
        Wait(2);
        ASSERT_TRUE(IsAt(stays));
        EXPECT_EQ(CountBuffIcons(), 0);
        tutorial().Advance(*tutorial().GetCurrentStepBehaviour());
    }

    WaitFor(UiId::VictoryScreen);
    Wait(2.6);
    Tap("Continue");
    WaitFor(UiId::RewardsScreen);
    if (Sees("SkipRewards")) Tap("SkipRewards");
    Wait(1.5);
    See("77");
    EXPECT_FALSE(tutorial().IsFtueDone());
    Tap("Continue");
    WaitForScene(SceneNames::Main);
    EXPECT_TRUE(tutorial().IsFtueDone());
    EXPECT_EQ(CountRequests("POST combat/classic/resolve") + CountRequests("POST combat/resolve"), 0);
}

} // namespace Korvane::Client
