#pragma once
#include "client/combat/targets/MarkersPresentation.h"
#include "client/foundation/ui/UiBase.h"

namespace Korvane::Client {
struct AutoCombatModel;
struct CombatSpeedModel;

/// What the player has chosen in earlier battles, shared by all.
struct CombatScreenState : UiState {
    std::shared_ptr<Client::AutoCombatModel> AutoCombatModel;
    std::shared_ptr<Client::CombatSpeedModel> CombatSpeedModel;
};

/// The controls over a battle. Its back button asks whether to leave.
class CombatScreenBase : public UiBaseOf<CombatScreenState> {
public:
    /// Holds the health bars of the fighters.
    const Ref<SceneObject>& HealthBarsAnchor() const { return _healthBarsAnchor; }
    const Ref<CombatMarkerBase>& EnemyTargetMarker() const { return _enemyTargetMarker; }
    void HideBackButton() const;
    BOOST_DESCRIBE_CLASS(CombatScreenBase, (UiBaseOf<CombatScreenState>), (), (),
                         (_healthBarsAnchor, _enemyTargetMarker, _backButton))

private:
    Ref<SceneObject> _healthBarsAnchor;
    Ref<CombatMarkerBase> _enemyTargetMarker;
    Ref<Button> _backButton;
};

} // namespace Korvane::Client
