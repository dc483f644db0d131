#pragma once
#include "client/services/battle/CombatModels.h"

namespace Korvane::Client {
class ITimekeeperAdapter;

/// Keeps the combat clock's time scale in sync with the chosen speed while this object exists.
class CombatSpeedController {
public:
    CombatSpeedController(CombatSpeedModel& model, ITimekeeperAdapter& clocks);
    /// Sets the clock to normal speed, until the next change of the model.
    void Reset() const;

private:
    ITimekeeperAdapter& _clocks;
    const Subscription _speedChanged;
};

} // namespace Korvane::Client
