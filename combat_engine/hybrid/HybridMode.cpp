#include "combat_engine/hybrid/HybridMode.h"

namespace Korvane::Combat {

void HybridMode::PrepareTurn() {
    auto& current = _state.CurrentTurnOrder.CurrentTeam;
    current = current == &_state.Players ? &_state.Dungeon.CurrentWave()->Npcs : &_state.Players;
    current->Moves = current->CountAlive();
}

CombatantList HybridMode::ActingCombatants() const {
    CombatantList acting;
    for (auto& combatant : CurrentTeam().Combatants) acting.push_back(&combatant);
    return acting;
}

std::optional<AbilityUse> HybridMode::StartAction(const CombatAction& action) {
    if (action.CardId.IsEmpty()) return {};
    if (action.Position) {
        _hand.MoveCard(action.CardId, *action.Position);
        return {};
    }
    // Validate before removing the card from the hand, so that a rejected action changes nothing.
    const auto& wanted = _hand.GetCard(action.CardId);
    auto& owner = *wanted.Owner;
    if (owner.IsDeadOrExhausted())
        throw InvalidOperationException("Cannot execute card for dead or exhausted combatant");
    auto& ability = owner.GetAbility(*wanted.Ability);
    ability.VerifyReady();

    const auto card = _hand.PlayCard(action.CardId);
    _state.CurrentTurnOrder.CurrentCombatant = &owner;
    if (card.Ability->Type != AbilityType::Special) _cards.IncreaseUltimateCharge(owner, card.Level);
    return AbilityUse{ability, card.Level};
}

bool HybridMode::EndAction(const CombatAction& action) {
    if (action.CardId.IsEmpty()) return false;
    auto& moves = CurrentTeam().Moves;
    moves = std::max(0, moves - 1);
    return moves > 0 && _state.Dungeon.WaveInProcess();
}

} // namespace Korvane::Combat
