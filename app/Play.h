#pragma once
#include <functional>

namespace Korvane {

/// Runs the game until the player closes it. Connects to the server in the settings, or else starts a local gateway.
/// Headless mode uses a separate player and runs until the process is terminated.
/// `beforeFirstFrame` is for whoever watches the run.
void Play(bool headless, const std::function<void()>& beforeFirstFrame = {});

} // namespace Korvane
