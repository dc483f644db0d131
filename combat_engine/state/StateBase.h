#pragma once
#include "common/lists/TypeDictionary.h"
#include "model/Records.h"

/// The combat engine. It runs on the caller's thread and is deterministic: the outcome depends only on the context, the
/// game data and the actions.
namespace Korvane::Combat {
using namespace Model;

/// Base of all combat states. `Metadata` holds user data, one value per type.
struct StateBase {
    TypeDictionary Metadata;
};

} // namespace Korvane::Combat
