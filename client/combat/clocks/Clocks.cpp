/*
 * Waits poll a clock until a deadline in its own time, while the speed controller turns the
 * model's speed into a time scale, once at construction and again on each change.
 */
#include "client/combat/clocks/CombatSpeedController.h"
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/combat/clocks/ITimekeeperAdapter.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "common/checks/Checks.h"

namespace Korvane::Client {

GlobalClock& TimekeeperAdapter::GetClock(const std::string& id) { return _timekeeper.Clock(VerifyNotEmpty(id, "id")); }

Task<> CombatTaskDelayer::WaitForAsync(float seconds, std::optional<CancelToken> cancellationTokenOverride) {
    const auto token = cancellationTokenOverride.value_or(_cancellationToken);
    // The deadline is fixed once: at time 10, a wait of 2 seconds ends when the clock reads 12,
    // even if the scale changes meanwhile.
    const auto hasEnded = [&clock = _clock, end = _clock.time + seconds, token] {
        return token.cancelled() || clock.time >= end;
    };
    return TaskHelper::WaitUntil(hasEnded, token);
}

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
    // The subscription reports only later changes, so the speed already chosen is applied here.
    clocks.SetCombatTimeScale(TimeScaleOf(model.Speed));
}

void CombatSpeedController::Reset() const { _clocks.NormalizeCombatTimeScale(); }

} // namespace Korvane::Client
