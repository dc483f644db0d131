#pragma once

namespace Korvane {

/// The game, until the player closes it. It plays against the server in its settings, or else starts a gateway of its
/// own. Without a display it has a player of its own, and runs until somebody ends the process.
void Play(bool headless);

} // namespace Korvane
