/*
 * Turns the player's card messages into combat actions; a played card carries two target ids, the
 * player's side first.
 */
#include "client/combat/input/AbilityCardMessages.h"
#include "client/combat/targets/CombatTargets.h"

namespace Korvane::Client {

static Guid IdOf(const Combat::CombatantState* combatant) { return combatant ? combatant->Combatant->Id : Guid(); }

Combat::Hybrid::CombatAction AbilityCardUseMessage::GetCombatAction() const {
    // Both ids stay empty if SetTargets was not called, and one stays empty if its side has no
    // selection.
    Combat::TargetIds targets{Guid(), Guid()};
    if (_combatTargets) targets = {IdOf(_combatTargets->Player()), IdOf(_combatTargets->Npc())};
    return {.CardId = CardId, .SelectedCombatantIds = targets};
}

Combat::Hybrid::CombatAction AbilityCardMoveMessage::GetCombatAction() const {
    return {.CardId = CardId, .Position = CardPosition, .SelectedCombatantIds = Combat::TargetIds()};
}

} // namespace Korvane::Client
