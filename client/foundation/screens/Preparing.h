#pragma once
#include "common/tasks/Task.h"
#include "engine/animation/timeline/TimelinePlayer.h"
#include <functional>

namespace Korvane::Client {
using namespace Common;
using namespace Engine;

/// Starts rasterizing the object as its timeline will leave it, and returns whether it can be drawn with all its parts.
bool Prepare(SceneObject& object, TimelinePlayer& player);

/// A timeline by which something appears starts transparent or off the screen, where nothing asks for its rasters. Once
/// it plays, this keeps it there until the object can be drawn with all its parts, for a second at most.
void PauseUntilPrepared(SceneObject& object, TimelinePlayer& player);

/// Asks in each frame of a window, when all that it brings about is there.
Task<> PauseUntil(Ref<TimelinePlayer> player, std::function<bool()> isReady);

} // namespace Korvane::Client
