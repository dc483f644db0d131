#include "app/gallery/GalleryCameras.h"
#include "client/presentation/preview/CustomTemplateEnvironmentLoader.h"
#include "engine/render/Screen.h"
#include "engine/ui/Graphic.h"

namespace Korvane {

void GalleryCameraView::Created() {
    if (camera) Show(*camera);
}

void GalleryCameraView::Show(Camera& shown) const {
    const vec2 pixels = object().rect().size * (Screen::Get().size().y / 1080);
    shown.target = std::make_shared<RenderTexture>(pixels.x, pixels.y);
    object().Get<RawImage>()->texture = shown.target;
}

void GalleryEnvironment::Started() {
    const auto& environment = Copy(*object().Get<Client::CustomTemplateEnvironmentLoader>()->Template(), object());
    auto& camera = *environment.GetInChildren<Camera>();
    camera.object().tag = "Untagged";
    camera.layers = {object().Layer()};
    view->Show(camera);
}

} // namespace Korvane
