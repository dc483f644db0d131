#pragma once
#include "model/heroes/Character.h"
#include "tests/client/Navigator.h"

namespace Korvane::Client {

/// How much harder than usual the one colour hits the other.
double GetColorFactor(Model::CharacterColor attacker, Model::CharacterColor target);

/// Plays the Hybrid battle that is starting at 4X speed, taps through its end screens, and returns whether it was won.
/// It knows what the screen shows and looks no move ahead: it plays ultimates, aims by colour, heals the wounded, and
/// merges cards rather than play a plain attack.
bool PlayBattle(const Navigator& navigator);

} // namespace Korvane::Client
