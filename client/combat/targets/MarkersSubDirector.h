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
    std::shared_ptr<const Model::Combatant> Combatant;
};

/// What directors and the turn loop tell the markers.
class MarkersSubDirectorBase {
public:
    virtual ~MarkersSubDirectorBase() = default;
    virtual void TurnStarted(CombatantType combatantType) = 0;
    virtual void SetActiveCharacterMarker(const Combat::CombatantState& currentCombatant) = 0;
    virtual void HideAllMarkers() = 0;
    virtual void EndTurn() = 0;
};

/// Keeps the markers on the active combatant and the selected target. In manual mode the selection is shown only during
/// a turn.
class MarkersSubDirector : public MarkersSubDirectorBase {
public:
    MarkersSubDirector(CombatTargets& targets, const MarkersPresentation& markers, ISignalBusAdapter& signalBus);

    void TurnStarted(CombatantType combatantType) override;
    void SetActiveCharacterMarker(const Combat::CombatantState& currentCombatant) override;
    void HideAllMarkers() override { _markers.HideAllMarkers(); }
    void EndTurn() override;
    /// Moves the markers to the selected targets.
    void UpdatePlayerMarkers();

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
