/*
 * Adds the test room's component types and its asset type to the engine's registries.
 * RegisterTestRoom is the way in: it adds the scene, team and targeting types, then the data
 * asset, and leaves the controls to a helper local to this file.
 */
#include "tools/test_room/Register.h"
#include "engine/assets/Types.h"
#include "tools/test_room/TestRoomController.h"
#include "tools/test_room/ui/PlayBackSpeedSelectorUI.h"

namespace Korvane::Tools {

// Being static, this list is reached only through RegisterTestRoom; a new button, selector or
// window of the room's interface belongs here.
static void RegisterTestRoomControls() {
    ComponentTypes::Add<TestRoomUI>();
    ComponentTypes::Add<TestRoomUIButtons>();
    ComponentTypes::Add<TestRoomHideUI>();
    ComponentTypes::Add<TestRoomCharacterUI>();
    ComponentTypes::Add<TestRoomCharacterSelectorUI>();
    ComponentTypes::Add<TestRoomCharacterSelectorWindow>();
    ComponentTypes::Add<TestRoomCharacterSelectorButton>();
    ComponentTypes::Add<TestRoomColorSelectorUI>();
    ComponentTypes::Add<TestRoomColorButton>();
    ComponentTypes::Add<TestRoomEnvironmentSelectorUI>();
    ComponentTypes::Add<PlayBackSpeedSelectorUI>();
    ComponentTypes::Add<TestRoomButtonController>();
    ComponentTypes::Add<TestRoomAbilityButtonController>();
    ComponentTypes::Add<TestRoomLandingSkillButtonController>();
    ComponentTypes::Add<TestRoomAnimationButtonController>();
    ComponentTypes::Add<TestRoomAbilityButton>();
    ComponentTypes::Add<TestRoomAnimationButton>();
}

void RegisterTestRoom() {
    ComponentTypes::Add<TestRoomController>();
    ComponentTypes::Add<TestRoomDebugSceneContextProvider>();
    ComponentTypes::Add<TestRoomEnvironmentSpawner>();
    ComponentTypes::Add<TestRoomAutoCombatDirector>();
    ComponentTypes::Add<TestRoomCharacterSpawner>();
    ComponentTypes::Add<TestRoomCharacterSlot>();
    ComponentTypes::Add<TestRoomTeamController>();
    ComponentTypes::Add<TestRoomLandingSkillPosition>();
    ComponentTypes::Add<TestRoomFormationController>();
    ComponentTypes::Add<TestRoomTargeting>();
    ComponentTypes::Add<ProceduralDiscMesh>();
    ComponentTypes::Add<TestRoomDisc>();
    // TestRoomData is an asset and not a component, so it goes into the other registry, under
    // which assets are kept by type.
    AssetTypes::Add<TestRoomData>();
    RegisterTestRoomControls();
}

} // namespace Korvane::Tools
