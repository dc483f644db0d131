#include "app/gallery/RegisterArtPages.h"
#include "app/gallery/GalleryStudio.h"
#include "engine/assets/Types.h"

namespace Korvane {

void RegisterArtPages() { ComponentTypes::Add<GalleryStudio>(); }

} // namespace Korvane
