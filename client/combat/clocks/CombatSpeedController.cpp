#include "client/combat/clocks/CombatSpeedController.h"
#include "client/services/time/ITimekeeperAdapter.h"

namespace Korvane::Client {

CombatSpeedController::CombatSpeedController(CombatSpeedModel& model, ITimekeeperAdapter& clocks)
    : _clocks(clocks),
      _speedChanged(model.Speed.Changed.Subscribe([this](CombatSpeed, CombatSpeed speed) { SetSpeed(speed); })) {
    SetSpeed(model.Speed);
}

/// The enumeration and the button's label count steps, not time: a battle at twice the speed can't be followed.
void CombatSpeedController::SetSpeed(CombatSpeed speed) const {
    _clocks.SetCombatTimeScale(speed == CombatSpeed::DOUBLE ? 1.4f : speed == CombatSpeed::FOUR_TIMES ? 1.8f : 1);
}

} // namespace Korvane::Client
