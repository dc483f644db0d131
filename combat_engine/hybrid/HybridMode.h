#pragma once
#include "combat_engine/hybrid/CardController.h"
#include "combat_engine/hybrid/CombatAction.h"
#include "combat_engine/manager/CombatController.h"

namespace Korvane::Combat {

/// The teams take turns, the player's first in every wave. Each living fighter gives its team one move: to play a card
/// of the hand or to move it.
class HybridMode {
public:
    using CombatAction = Hybrid::CombatAction;

    HybridMode(CombatState& state, const Hybrid::HandSizeCalculator& handSize, int ultimateChargeCapacity,
               Hybrid::CardEvents& events)
        : _state(state), _hand(state, handSize, events), _cards(state, _hand, ultimateChargeCapacity, events) {}

    IHybridOperations* Operations() { return &_cards; }
    void StartWave() { _state.CurrentTurnOrder.CurrentTeam = nullptr; }
    void PrepareTurn();
    CombatantList ActingCombatants() const;
    void OnTurnStarted() { _cards.StartTurn(); }
    bool CanAct() const { return true; }
    std::optional<AbilityUse> StartAction(const CombatAction& action);
    bool EndAction(const CombatAction& action);

private:
    TeamState& CurrentTeam() const { return *_state.CurrentTurnOrder.CurrentTeam; }

    CombatState& _state;
    Hybrid::HandController _hand;
    Hybrid::CardController _cards;
};

} // namespace Korvane::Combat
