#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallLabyrinth(Common::Container& container);
/// Binds "Settings/CameraSettings".
void InstallSettingsAssets(Common::Container& container);
void RegisterLabyrinth();

} // namespace Korvane::Client
