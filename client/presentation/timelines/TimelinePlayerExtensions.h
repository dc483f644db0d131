#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;

/// Ends when the player has stopped or is gone. Fails for a player that holds or loops, for that never stops.
Routine WaitUntilCompleted(Ref<TimelinePlayer> player);
/// The same as a task, which polls on the system timer.
Task<> WaitUntilCompletedAsync(Ref<TimelinePlayer> player);

} // namespace Korvane::Client
