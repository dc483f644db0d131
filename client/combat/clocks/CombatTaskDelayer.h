#pragma once
#include "client/foundation/tasks/ITaskDelayer.h"

namespace Engine {
class GlobalClock;
}

namespace Korvane::Client {

/// Waits in scaled game time: twice as long at half speed, and indefinitely while the clock is paused.
class CombatTaskDelayer : public ITaskDelayer {
public:
    /// The clock outlives the waits.
    explicit CombatTaskDelayer(const Engine::GlobalClock& clock) : _clock(clock) {}
    Task<> WaitForAsync(float seconds, CancelToken cancellationToken = {}) override;

private:
    const Engine::GlobalClock& _clock;
};

} // namespace Korvane::Client
