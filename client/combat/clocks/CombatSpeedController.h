#pragma once
#include "client/services/battle/CombatModels.h"

namespace Korvane::Client {
class ITimekeeperAdapter;

/// Keeps the combat clock's time scale in sync with the chosen speed while this object exists.
class CombatSpeedController {
public:
    CombatSpeedController(CombatSpeedModel& model, ITimekeeperAdapter& clocks);
    CombatSpeedController(const CombatSpeedController&) = delete;

    // ---- both set only the clock, until the next change of the model
    void SetSpeed(CombatSpeed speed) const;
    void Reset() const { SetSpeed(CombatSpeed::NORMAL); }

private:
    ITimekeeperAdapter& _clocks;
    const Subscription _speedChanged;
};

} // namespace Korvane::Client
