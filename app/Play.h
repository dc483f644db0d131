#pragma once

namespace Korvane {
namespace Sandbox {
class LocalGateway;
}

/// The game, until the player closes it. It plays against the server in its settings, or else starts a gateway of its
/// own. Without a display it has a player of its own, and runs until somebody ends the process.
void Play(bool headless);

/// From now on the app in the current world plays against that gateway. Say it before the game starts.
void ConnectTo(const Sandbox::LocalGateway& gateway);

} // namespace Korvane
