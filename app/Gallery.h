#pragma once

namespace Korvane {

/// Registers the components that drive the pages of `content/gallery/`, the catalogue of the game's parts.
void RegisterGallery();

} // namespace Korvane
