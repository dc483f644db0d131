#pragma once
#include "combat_engine/hybrid/CombatManager.h"

namespace Korvane::Combat::Hybrid {

/// A battle that has begun, with the manager that runs it.
struct RunningBattle {
    std::unique_ptr<CombatManager> manager;
    std::shared_ptr<CombatState> state;
};

/// Chooses the player's next action by trying each one: it repeats the battle so far, and then lets the computer play
/// on for two rounds, with other luck than the battle will have. So it knows what every card is good for, and when.
/// `restart` begins the same battle again.
CombatAction ChooseByLookahead(CombatState& state, const std::function<RunningBattle()>& restart);

} // namespace Korvane::Combat::Hybrid
