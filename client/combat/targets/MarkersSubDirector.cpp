/*
 * Moves the battle markers in answer to turn calls, target changes and strategy changes. Most of
 * these meet in UpdatePlayerMarkers, which validates the selection and then shows or hides the
 * enemy marker. A flag, true from TurnStarted until EndTurn, decides whether a target change in
 * manual mode is followed.
 */
#include "client/combat/targets/MarkersSubDirector.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "common/events/SignalBus.h"

namespace Korvane::Client {
using Combat::CombatantState;

MarkersSubDirector::MarkersSubDirector(CombatTargets& targets, const MarkersPresentation& markers,
                                       ISignalBusAdapter& signalBus)
    : _targets(targets), _markers(markers), _signalBus(signalBus),
      _targetChanged(targets.TargetChanged.Subscribe([this](auto& target) { OnTargetChanged(target); })),
      _strategyChanged(targets.TargetingStrategyChanged.Subscribe([this] { OnTargetingStrategyChanged(); })) {}

void MarkersSubDirector::TurnStarted(CombatantType combatantType) {
    _manualInteractionAllowed = true;
    // The flag is set for either side's turn, but in manual mode only a player's turn redraws the
    // selection here.
    if (combatantType == CombatantType::Player || IsAutomatic()) UpdatePlayerMarkers();
}

void MarkersSubDirector::EndTurn() {
    _manualInteractionAllowed = false;
    if (!IsAutomatic()) HideAllMarkers();
}

void MarkersSubDirector::SetActiveCharacterMarker(const CombatantState& currentCombatant) {
    if (const auto* presentation = FindPresentation(currentCombatant))
        _markers.Show(MarkerType::ActiveCharacter, presentation->Transform());
}

void MarkersSubDirector::OnTargetChanged(const CombatantState& target) {
    if (!IsAutomatic() && !_manualInteractionAllowed) return;
    UpdatePlayerMarkers();
    // The signal needs a running turn as well as an enemy target: between turns in automatic mode
    // the marker moves but nothing is fired.
    if (_manualInteractionAllowed && target.IsNpc()) _signalBus.Fire(SelectEnemyTargetSignal{target.Combatant});
}

void MarkersSubDirector::OnTargetingStrategyChanged() {
    if (IsAutomatic())
        UpdatePlayerMarkers();
    else if (!_manualInteractionAllowed)
        HideAllMarkers();
}

void MarkersSubDirector::UpdatePlayerMarkers() {
    // Validation runs first so that the enemy read next is the validated selection.
    _targets.Validate();
    const auto* enemy = _targets.Npc();
    if (const auto* presentation = enemy ? FindPresentation(*enemy) : nullptr)
        _markers.Show(MarkerType::SelectedEnemy, presentation->GetHeadAnchor());
    else
        _markers.Hide(MarkerType::SelectedEnemy);
}

} // namespace Korvane::Client
