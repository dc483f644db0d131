#pragma once
#include "client/foundation/state/ChangingValue.h"
#include "combat_engine/ai/AiStrategy.h"

/// What the player chooses in one battle and finds again in the next.
namespace Korvane::Client {

enum class PlayerInputMode { Manual, Auto };
DESCRIBE_ENUM(PlayerInputMode, Manual, Auto)

/// Who plays for the player, and how.
struct AutoCombatModel {
    AnnouncedValue<PlayerInputMode> InputMode;
    AnnouncedValue<Combat::AiBehaviour> AutoAiBehaviour;
};

enum class CombatSpeed { NONE, NORMAL, DOUBLE, FOUR_TIMES = 4 };
DESCRIBE_ENUM(CombatSpeed, NONE, NORMAL, DOUBLE, FOUR_TIMES)

struct CombatSpeedModel {
    AnnouncedValue<CombatSpeed> Speed;
};

} // namespace Korvane::Client
