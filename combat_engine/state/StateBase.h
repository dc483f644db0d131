#pragma once
#include "common/lists/TypeDictionary.h"
#include "model/Records.h"

/// One battle by the rules. Everything here runs on its caller's thread and depends on nothing but the battle's
/// context, the game data and the actions, so that every machine that repeats them comes to the same end.
namespace Korvane::Combat {
using namespace Model;

/// Every part of a battle's state can carry what others want to keep with it, one value to a type.
struct StateBase {
    TypeDictionary Metadata;
};

} // namespace Korvane::Combat
