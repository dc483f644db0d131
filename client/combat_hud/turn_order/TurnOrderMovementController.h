#pragma once
#include "client/tutorial/FtueRecords.h"
#include "common/events/Event.h"
#include <vector>

namespace Korvane::Combat {
class CombatantState;
class CombatManagerBase;
class TurnOrderState;
} // namespace Korvane::Combat

namespace Korvane::Client {

/// One change of the turn order strip, whose slot 0 is the current combatant.
struct TurnOrderMovementCommand {
    TurnOrderMovementCommandType Type;
    const Combat::CombatantState* CombatantState;
    int CurrentIndex;
    int NextIndex = -1; // only for a move
};
using TurnOrderMovementCommands = std::vector<TurnOrderMovementCommand>;

/// Remembers what the strip shows and works out its changes. Each wave starts with an empty strip.
class TurnOrderMovementController {
public:
    TurnOrderMovementController(Combat::CombatManagerBase& combatManager, int numSlots);
    TurnOrderMovementController(const TurnOrderMovementController&) = delete;

    /// Deaths, the exit, moves and entries, in this order. They count as played from now on.
    TurnOrderMovementCommands ResolveChanges(const Combat::TurnOrderState& turnOrder);
    void Clear();

private:
    std::vector<const Combat::CombatantState*> _combatants; // by slot; null if empty
    Common::Subscription _waveStarted;
};

} // namespace Korvane::Client
