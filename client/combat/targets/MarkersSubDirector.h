#pragma once
#include "client/combat/targets/CombatTargets.h"
#include "client/combat/targets/MarkersPresentation.h"

namespace Common {
class ISignalBusAdapter;
}

namespace Korvane::Client {
using Model::Combatant, Model::CombatantType;

/// The player has chosen another enemy.
struct SelectEnemyTargetSignal {
    std::shared_ptr<const Combatant> Enemy;
};

/// Keeps the markers on the active combatant and the selected target. In manual mode the selection is shown only during
/// a turn.
class MarkersSubDirector {
public:
    MarkersSubDirector(CombatTargets& targets, const MarkersPresentation& markers, ISignalBusAdapter& signalBus);

    void TurnStarted(CombatantType combatantType);
    void SetActiveCharacterMarker(const Combat::CombatantState& currentCombatant) const;
    void HideAllMarkers() const { _markers.HideAllMarkers(); }
    /// Moves the markers to the selected targets.
    void UpdatePlayerMarkers();
    void EndTurn();

private:
    bool IsAutomatic() const { return _targets.Strategy() == PlayerInputMode::Auto; }
    void OnTargetChanged(const Combat::CombatantState& target);
    void OnTargetingStrategyChanged();

    CombatTargets& _targets;
    const MarkersPresentation& _markers;
    ISignalBusAdapter& _signalBus;
    const Subscription _targetChanged, _strategyChanged;
    bool _manualInteractionAllowed = false;
};

} // namespace Korvane::Client
