#pragma once
#include "common/tasks/Waits.h"
#include "engine/frame/Routine.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
using namespace Engine;

/// Calls back after a span of game time, independently of any screen. A coroutine that waits in real
/// time uses `co_await RealTimeDelay(1s)`.
struct Delay {
    static RoutineHandle Seconds(double seconds, Callback completed = {});
    /// The same as a routine that has not been started.
    static Routine Run(double seconds, Callback completed = {});
};

} // namespace Korvane::Client
