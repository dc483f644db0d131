#pragma once
#include "common/numbers/Guid.h"

/// What the Hybrid battle tells its screen.
namespace Korvane::Client {

/// The battle has accepted an action of either team and starts executing it, or its presentation has finished.
struct HybridCombatAbilityStatusSignal {
    bool IsExecutingAbility = false;
    Common::Guid CardId; // that is played or moved; empty for the end of a turn
};
/// Whether the player may leave at the moment.
struct HybridCombatBackStateSignal {
    bool Enable = false;
};

} // namespace Korvane::Client
