#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

inline bool IsPlayerTurn(const Combat::CombatState& combatState) {
    return combatState.CurrentTurnOrder.CurrentTeam == &combatState.Players;
}

/// The stars of a battle that is over; none when it is lost.
inline std::optional<int> TryGetRating(const Combat::CombatState& combatState) {
    return combatState.Players.AllDead() ? std::nullopt : std::optional(GetRating(combatState));
}

} // namespace Korvane::Client
