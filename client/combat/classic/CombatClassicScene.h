/*
 * Declares the scene that joins the Classic rules, input and presentation. The base class calls
 * the overrides to create, run and stop the battle, and the members built in CreateBattle stay
 * empty until then.
 */
#pragma once
#include "client/combat/camera/CombatCameraMovement.h"
#include "client/combat/classic/ClassicInputController.h"
#include "client/combat/directors/CombatDirectorController.h"
#include "client/combat/scene/CombatSceneBase.h"
#include "client/foundation/screens/UiId.h"

namespace Korvane::Combat::Classic {
class CombatManager;
}

namespace Korvane::Client {
class CombatClassicScreen;

/// A battle in which the combatants act one by one, the fastest first.
class CombatClassicScene : public CombatSceneBase {
public:
    // The last list names the private members open to reflection, so a renamed template field must
    // be renamed here too.
    BOOST_DESCRIBE_CLASS(CombatClassicScene, (CombatSceneBase), (), (), (_cameraRigTemplate))

private:
    UiId CombatUiId() const override { return UiId::CombatClassic; }
    void CreateBattle(std::shared_ptr<Combat::CombatState> combatState, const std::string& signature) override;
    CombatDirectorController::Factories CreateDirectorFactories(const std::string& signature);
    void StopBattle() override;
    Task<> ExecutionLoop() override;
    Task<> PlayTurn();
    CombatClassicScreen& Screen() const;

    Template<CombatCameraMovementView> _cameraRigTemplate;
    std::shared_ptr<Combat::Classic::CombatManager> _combatManager;
    // Declared after the manager and thus destroyed before it, because its factories refer to the
    // manager.
    std::optional<CombatDirectorController> _combatDirectorController;
    std::optional<ClassicInputController> _inputController;
};

} // namespace Korvane::Client
