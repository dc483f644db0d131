#pragma once
#include "model/Records.h"

/// One battle by the rules. Everything here runs on its caller's thread and depends on nothing but the battle's
/// context, the game data and the actions, so that every machine that repeats them comes to the same end.
namespace Korvane::Combat {
using namespace Model;

/// What every part of a battle's state can carry for others, one value to a type.
struct StateBase {};

} // namespace Korvane::Combat
