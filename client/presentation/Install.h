#pragma once

namespace Common {
class Container;
}

namespace Korvane::Client {

void InstallPresentation(Common::Container& container);
void InstallAudio(Common::Container& container);
void InstallCards(Common::Container& container);
void InstallCharacterAssets(Common::Container& container);
void InstallPhotoStudios(Common::Container& container);
/// Registers the components and asset types that content may name.
void RegisterPresentation();
void RegisterCards();
void RegisterCharacterAssets();
void RegisterCharacterViews();
void RegisterPhotoStudios();
void RegisterArtComponents();

} // namespace Korvane::Client
