#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

inline bool IsPlayerTurn(const Combat::CombatState& combatState) {
    return combatState.CurrentTurnOrder.CurrentTeam == &combatState.Players;
}

/// The star rating of a finished battle; empty for a defeat.
inline std::optional<int> TryGetRating(const Combat::CombatState& combatState) {
    return combatState.Players.AllDead() ? std::nullopt : std::optional(GetRating(combatState));
}

} // namespace Korvane::Client
