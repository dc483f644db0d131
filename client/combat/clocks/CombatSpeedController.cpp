#include "client/combat/clocks/CombatSpeedController.h"
#include "client/services/time/ITimekeeperAdapter.h"

namespace Korvane::Client {

/// The enumeration and the button's label count steps, not time: a battle at twice the speed can't be followed.
static float TimeScaleOf(CombatSpeed speed) {
    switch (speed) {
    case CombatSpeed::DOUBLE:
        return 1.4f;
    case CombatSpeed::FOUR_TIMES:
        return 1.8f;
    default:
        return 1;
    }
}

CombatSpeedController::CombatSpeedController(CombatSpeedModel& model, ITimekeeperAdapter& clocks)
    : _clocks(clocks), _speedChanged(model.Speed.Changed.Subscribe([&clocks](CombatSpeed, CombatSpeed speed) {
          clocks.SetCombatTimeScale(TimeScaleOf(speed));
      })) {
    clocks.SetCombatTimeScale(TimeScaleOf(model.Speed));
}

void CombatSpeedController::Reset() const { _clocks.NormalizeCombatTimeScale(); }

} // namespace Korvane::Client
