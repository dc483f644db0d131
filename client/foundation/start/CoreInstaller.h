#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// Binds every service of the app. A new feature adds its installer to the list there.
void InstallCore(Common::Container& container);
/// Makes all components and assets of the client known to content.
void RegisterClient();

/// Installs the services in the current world and starts the game: it comes up with the loading screen and goes on to
/// the first scene. The services end with the world, after everything in it.
void StartGame();

} // namespace Korvane::Client
