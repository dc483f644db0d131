/*
 * Declares the Classic variant of the tutorial scene as overrides of the shared base's hooks, so
 * the course of the script stays in the base.
 */
#pragma once
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/foundation/screens/UiId.h"
#include "client/tutorial/scenes/FtueCombatSceneBase.h"

namespace Korvane::Client {

/// The scripted Classic battle. Its teams are those of the signed battle.
class FtueCombatClassicScene : public FtueCombatSceneBase<FtueClassicMode> {
public:
    // The private template is listed so that reflection can reach it; a member left out of the
    // list is invisible to it.
    BOOST_DESCRIBE_CLASS(FtueCombatClassicScene, (FtueCombatSceneBase<FtueClassicMode>), (), (), (_cameraRigTemplate))

private:
    UiId CombatUiId() const override { return UiId::CombatClassic; }
    void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) override;
    FtueDirectorInputs GetDirectorInputs() override;
    void SetCombatEndedDirector(const CombatEndedBlueprint& blueprint) override;
    CombatClassicScreen& Screen() const;

    Template<CombatCameraMovementView> _cameraRigTemplate;
};

} // namespace Korvane::Client
