#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

/// The narrowest shape that the screens are laid out for. A narrower window is letterboxed.
constexpr float MinimumAspectRatio = 4 / 3.f;

/// Binds every service of the app. A new feature adds its installer to the list there.
void InstallCore(Common::Container& container);
/// Registers all components and asset types of the client for use in content.
void RegisterClient();

/// Installs the services in the current world and starts the game: loading screen first, then the first scene. The
/// services are destroyed with the world, after its objects.
void StartGame();

} // namespace Korvane::Client
