#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "combat_engine/ai/AiStrategy.h"

/// Player settings that persist from one battle to the next.
namespace Korvane::Client {

enum class PlayerInputMode { Manual, Auto };
DESCRIBE_ENUM(PlayerInputMode, Manual, Auto)

/// Whether auto play is on, and its AI behaviour.
struct AutoCombatModel {
    ObservableValue<PlayerInputMode> InputMode;
    ObservableValue<Combat::AiBehaviour> AutoAiBehaviour;
};

enum class CombatSpeed { NONE, NORMAL, DOUBLE, FOUR_TIMES = 4 };
DESCRIBE_ENUM(CombatSpeed, NONE, NORMAL, DOUBLE, FOUR_TIMES)

struct CombatSpeedModel {
    ObservableValue<CombatSpeed> Speed;
};

} // namespace Korvane::Client
