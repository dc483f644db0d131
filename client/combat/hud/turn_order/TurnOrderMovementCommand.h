#pragma once
#include "common/json/Describe.h"
#include <vector>

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {

enum class TurnOrderMovementCommandType { Enter, Move, Exit, Die };
DESCRIBE_ENUM(TurnOrderMovementCommandType, Enter, Move, Exit, Die)

/// One change of the turn order strip, whose slot 0 is the current combatant.
struct TurnOrderMovementCommand {
    TurnOrderMovementCommandType Type;
    const Combat::CombatantState* CombatantState;
    int CurrentIndex;
    int NextIndex = -1; // only for a move
};
using TurnOrderMovementCommands = std::vector<TurnOrderMovementCommand>;

} // namespace Korvane::Client
