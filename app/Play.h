#pragma once

namespace Korvane {

/// Runs the game until the player closes it. Connects to the server in the settings, or else starts a local gateway.
/// Headless mode uses a separate player and runs until the process is terminated.
void Play(bool headless);

} // namespace Korvane
