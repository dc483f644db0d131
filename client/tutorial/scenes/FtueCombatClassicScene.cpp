/*
 * Fits the shared tutorial scene to the Classic screen: it sets up the camera rig and a teams
 * loader, hands the screen to the directors and clears markers and controls away once the end
 * director is queued.
 */
#include "client/tutorial/scenes/FtueCombatClassicScene.h"
#include "client/combat/classic/CombatClassicScreen.h"
#include "client/tutorial/directors/FtueTeamsLoaders.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

CombatClassicScreen& FtueCombatClassicScene::Screen() const {
    // The cast is to a reference, so a screen of another type throws std::bad_cast instead of
    // yielding null.
    return dynamic_cast<CombatClassicScreen&>(*_combatScreen);
}

void FtueCombatClassicScene::CreateBattle(std::shared_ptr<Combat::CombatState>, const std::string&) {
    services().DiContainer.InstantiateTemplateForComponent<CombatCameraMovementView>(_cameraRigTemplate->object(),
                                                                                     _dungeonSettings->object());
    _teamsLoader = std::make_unique<FtueCombatPresentationTeamsLoader>(_dungeonSettings);
    Screen().HideCombatSpeedInfo();
}

FtueDirectorInputs FtueCombatClassicScene::GetDirectorInputs() {
    auto inputs = FtueCombatSceneBase::GetDirectorInputs();
    // The base leaves this field unset, so directors that need the screen depend on this line.
    inputs.CombatClassicScreen = &Screen();
    return inputs;
}

void FtueCombatClassicScene::SetCombatEndedDirector(const CombatEndedBlueprint& blueprint) {
    FtueCombatSceneBase::SetCombatEndedDirector(blueprint);
    _markers->HideAllMarkers();
    Screen().HideControls();
}

} // namespace Korvane::Client
