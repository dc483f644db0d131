#pragma once
#include "client/combat_hud/CombatModels.h"

namespace Korvane::Client {
class ITimekeeperAdapter;

/// Lets the combat clock run as fast as the player wants, for as long as it lives.
class CombatSpeedController {
public:
    CombatSpeedController(CombatSpeedModel& model, ITimekeeperAdapter& clocks);

private:
    const Subscription _speedChanged;
};

} // namespace Korvane::Client
