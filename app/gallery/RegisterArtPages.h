#pragma once

namespace Korvane {

/// Registers the components that drive the gallery's pages of studios, roads and shaders.
void RegisterArtPages();

} // namespace Korvane
