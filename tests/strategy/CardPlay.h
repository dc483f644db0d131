#pragma once
#include "combat_engine/state/CombatState.h"

/// How a sensible player chooses its cards. It knows what the screen shows and looks no move ahead: it plays ultimates,
/// aims by colour, heals the wounded, and merges cards rather than play a plain attack.
namespace Korvane::Combat::Hybrid {

/// How much harder than usual the one colour hits the other.
double GetColorFactor(Model::CharacterColor attacker, Model::CharacterColor target);

/// A card to play, or to drag to another place. Its worth is counted in plain attacks.
struct Move {
    double worth = 0;
    std::size_t card = 0;
    std::optional<std::size_t> place;
    const CombatantState* target = nullptr;
};

/// The enemies of the current wave that can be attacked.
CombatantList GetTargetableEnemies(CombatState& state);
/// Worth nothing if the hand allows no move. The screen may lock more cards than the rules.
Move ChooseMove(CombatState& state, const std::function<bool(std::size_t card)>& isLocked = {});

} // namespace Korvane::Combat::Hybrid
