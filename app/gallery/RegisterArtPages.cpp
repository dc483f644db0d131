#include "app/gallery/RegisterArtPages.h"
#include "app/gallery/GalleryCameras.h"
#include "app/gallery/GalleryDrivers.h"
#include "app/gallery/GalleryHeroStudio.h"
#include "app/gallery/GalleryRoads.h"
#include "app/gallery/GalleryStudio.h"
#include "app/gallery/GalleryTeam.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "app/gallery/GalleryWidgets.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/ui/Button.h"

namespace Korvane {

void RegisterArtPages() {
    ComponentTypes::Add<GalleryAnimationLoop>();
    ComponentTypes::Add<GalleryCameraView>();
    ComponentTypes::Add<GalleryCard>();
    ComponentTypes::Add<GalleryEnvironment>();
    ComponentTypes::Add<GalleryHeroStudio>();
    ComponentTypes::Add<GalleryRoads>();
    ComponentTypes::Add<GalleryList>();
    ComponentTypes::Add<GalleryRow>();
    ComponentTypes::Add<GalleryStudio>();
    ComponentTypes::Add<GalleryTeam>();
    ComponentTypes::Add<GalleryWidgets>();
}

} // namespace Korvane
