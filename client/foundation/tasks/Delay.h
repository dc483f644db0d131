#pragma once
#include "common/tasks/Waits.h"
#include "engine/frame/Routine.h"
#include "engine/scene/Callback.h"

namespace Korvane::Client {
using namespace Engine;

/// Calls back later, in game time, whatever becomes of the screen. Coroutines wait with `co_await Delay(1s)`.
struct Delay {
    static RoutineHandle Seconds(double seconds, Callback completed = {});
    /// The same as a routine that nobody has started yet.
    static Routine Run(double seconds, Callback completed = {});
};
using Common::Delay;

} // namespace Korvane::Client
