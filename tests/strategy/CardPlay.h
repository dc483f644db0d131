#pragma once
#include "combat_engine/hybrid/CombatManager.h"

/// How a sensible player chooses its cards.
namespace Korvane::Combat::Hybrid {

/// How much harder than usual the one colour hits the other.
double GetColorFactor(Model::CharacterColor attacker, Model::CharacterColor target);
/// The enemies of the current wave that can be attacked.
CombatantList GetTargetableEnemies(CombatState& state);

/// A battle that has begun, with the manager that runs it.
struct RunningBattle {
    std::unique_ptr<CombatManager> manager;
    std::shared_ptr<CombatState> state;
};

/// Chooses the player's next action by trying each one: it repeats the battle so far, and then lets the computer play
/// on for two rounds, with other luck than the battle will have. So it knows what every card is good for, and when.
/// `restart` begins the same battle again. Without a card to play, the action ends the turn.
CombatAction ChooseByLookahead(CombatState& state, const std::function<RunningBattle()>& restart);
/// The same, but keeps an Ultimate for the last wave, and begins that with it.
CombatAction ChooseAndSaveUltimate(CombatState& state, const std::function<RunningBattle()>& restart);

} // namespace Korvane::Combat::Hybrid
