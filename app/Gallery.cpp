#include "app/Gallery.h"
#include "app/gallery/GalleryCameras.h"
#include "app/gallery/GalleryDialogs.h"
#include "app/gallery/GalleryDrivers.h"
#include "app/gallery/GalleryRoads.h"
#include "app/gallery/GalleryShow.h"
#include "app/gallery/GalleryWidgets.h"
#include "app/gallery/RenderingPage.h"
#include "app/gallery/studios/GalleryGachaListener.h"
#include "app/gallery/studios/GalleryHeroStudio.h"
#include "app/gallery/studios/GalleryStudio.h"
#include "app/gallery/studios/GalleryTeam.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/Mesh.h"
#include "engine/ui/controls/Button.h"

namespace Korvane {

void RegisterGallery() {
    ComponentTypes::Add<GalleryAnimationLoop>();
    ComponentTypes::Add<GalleryCameraView>();
    ComponentTypes::Add<GalleryCard>();
    ComponentTypes::Add<GalleryDialogs>();
    ComponentTypes::Add<GalleryEnvironment>();
    ComponentTypes::Add<GalleryGachaListener>();
    ComponentTypes::Add<GalleryHeroStudio>();
    ComponentTypes::Add<GalleryList>();
    ComponentTypes::Add<GalleryRoads>();
    ComponentTypes::Add<GalleryRow>();
    ComponentTypes::Add<GalleryShow>();
    ComponentTypes::Add<GalleryStudio>();
    ComponentTypes::Add<GalleryTeam>();
    ComponentTypes::Add<GalleryWidgets>();
    ComponentTypes::Add<RenderingPage>();
}

} // namespace Korvane
