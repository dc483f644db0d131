#pragma once
#include "client/foundation/tasks/ITaskDelayer.h"

namespace Engine {
class GlobalClock;
}

namespace Korvane::Client {

/// Waits by a clock of the game: twice as long where that runs at half the speed, and for ever while it stands.
class CombatTaskDelayer : public ITaskDelayer {
public:
    /// The clock outlives the waits.
    explicit CombatTaskDelayer(const Engine::GlobalClock& clock) : _clock(clock) {}
    Task<> WaitForAsync(float seconds, CancelToken cancellationToken = {}) override;

private:
    const Engine::GlobalClock& _clock;
};

} // namespace Korvane::Client
