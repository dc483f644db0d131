#pragma once
#include "client/combat/hud/overlays/CombatMarkers.h"
#include "client/foundation/screens/UiBase.h"

namespace Korvane::Client {
struct AutoCombatModel;
struct CombatSpeedModel;

/// The auto play and speed settings, shared by all battles.
struct CombatScreenState : UiState {
    std::shared_ptr<Client::AutoCombatModel> AutoCombatModel;
    std::shared_ptr<Client::CombatSpeedModel> CombatSpeedModel;
};

/// Reads both models from the global state. Throws a NullReferenceException if one is missing.
struct CombatScreenStateFactory : UiStateFactoryOf<CombatScreenState> {
    CombatScreenState CreateState() const override;
    BOOST_DESCRIBE_CLASS(CombatScreenStateFactory, (UiStateFactoryOf<CombatScreenState>), (), (), ())
};

/// The battle HUD. Its back button opens the quit confirmation.
class CombatScreenBase : public UiBaseOf<CombatScreenState> {
public:
    /// The parent of the combatants' health bars.
    const Ref<SceneObject>& HealthBarsAnchor() const { return _healthBarsAnchor; }
    const Ref<CombatMarkerBase>& EnemyTargetMarker() const { return _enemyTargetMarker; }
    void HideBackButton() const;
    /// Closes the details dialog, which reads the state of the battle.
    void CloseDetails() const;
    BOOST_DESCRIBE_CLASS(CombatScreenBase, (UiBaseOf<CombatScreenState>), (), (),
                         (_healthBarsAnchor, _enemyTargetMarker, _backButton))

protected:
    Button& BackButton() const;

private:
    Ref<SceneObject> _healthBarsAnchor;
    Ref<CombatMarkerBase> _enemyTargetMarker;
    Ref<Button> _backButton;
};

} // namespace Korvane::Client
