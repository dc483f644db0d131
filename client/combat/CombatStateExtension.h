#pragma once
#include "combat_engine/state/CombatState.h"

namespace Korvane::Client {

inline bool IsPlayerTurn(const Combat::CombatState& combatState) {
    return combatState.CurrentTurnOrder.CurrentTeam == &combatState.Players;
}

/// Includes the dead.
inline Combat::CombatantList CombatantsOf(Combat::TeamState& team) {
    Combat::CombatantList all;
    for (auto& combatant : team.Combatants) all.push_back(&combatant);
    return all;
}

/// The heroes, then the enemies of the current wave.
inline Combat::CombatantList CombatantsOnField(Combat::CombatState& combatState) {
    auto all = CombatantsOf(combatState.Players);
    for (auto& enemy : combatState.Dungeon.CurrentWave()->Npcs.Combatants) all.push_back(&enemy);
    return all;
}

inline auto GetAlivePlayerHeroes(std::vector<std::shared_ptr<Combat::CombatantState>> heroes) {
    std::erase_if(heroes, [](const auto& hero) { return !hero->IsAlive(); });
    return heroes;
}

/// The star rating of a finished battle; empty for a defeat.
inline std::optional<int> TryGetRating(const Combat::CombatState& combatState) {
    return combatState.Players.AllDead() ? std::nullopt : std::optional(GetRating(combatState));
}

} // namespace Korvane::Client
