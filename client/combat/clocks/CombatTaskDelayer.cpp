/*
 * Completes a wait once the clock has reached the deadline or the token is cancelled.
 */
#include "client/combat/clocks/CombatTaskDelayer.h"
#include "client/foundation/tasks/TaskHelper.h"
#include "engine/clocks/Timekeeper.h"

namespace Korvane::Client {

Task<> CombatTaskDelayer::WaitForAsync(float seconds, std::optional<CancelToken> cancellationTokenOverride) {
    const auto token = cancellationTokenOverride.value_or(_cancellationToken);
    // The end is computed once: at time 5, a wait of 3 ends at 8.
    const auto hasEnded = [&clock = _clock, end = _clock.time + seconds, token] {
        return token.cancelled() || clock.time >= end;
    };
    return TaskHelper::WaitUntil(hasEnded, token);
}

} // namespace Korvane::Client
