#pragma once
#include "client/foundation/tasks/ITaskDelayer.h"

namespace Engine {
class GlobalClock;
}

namespace Korvane::Client {

/// Waits in scaled game time: twice as long at half speed, and indefinitely while the clock is paused.
class CombatTaskDelayer : public ITaskDelayer {
public:
    /// The clock outlives the waits. The token is for waits that get none of their own.
    explicit CombatTaskDelayer(const Engine::GlobalClock& clock, CancelToken cancellationToken = {})
        : _clock(clock), _cancellationToken(std::move(cancellationToken)) {}
    /// With a token that is already cancelled, it completes at once.
    Task<> WaitForAsync(float seconds, std::optional<CancelToken> cancellationTokenOverride = {}) override;

private:
    const Engine::GlobalClock& _clock;
    const CancelToken _cancellationToken;
};

} // namespace Korvane::Client
