#pragma once
#include "client/combat/hud/turn_order/TurnOrderMovementCommand.h"
#include "common/events/Event.h"
#include <vector>

namespace Korvane::Combat {
class CombatManagerBase;
class TurnOrderState;
} // namespace Korvane::Combat

namespace Korvane::Client {

/// Remembers what the strip shows and works out its changes. Each wave starts with an empty strip.
class TurnOrderMovementController {
public:
    TurnOrderMovementController(Combat::CombatManagerBase& combatManager, int numSlots);
    TurnOrderMovementController(const TurnOrderMovementController&) = delete;

    /// Deaths, the exit, moves and entries, in this order. They count as played from now on. A face only moves
    /// forwards: one whose turn has been put back keeps its slot until the order has caught up.
    TurnOrderMovementCommands ResolveChanges(const Combat::TurnOrderState& turnOrder);
    void Clear();

private:
    std::vector<const Combat::CombatantState*> _combatants; // by slot; null if empty
    Common::Subscription _waveStarted;
};

} // namespace Korvane::Client
