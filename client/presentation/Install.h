#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallAudio(Common::Container& container);
void InstallPhotoStudios(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterPresentation();
void RegisterPhotoStudios();
void RegisterArtComponents();

} // namespace Korvane::Client
