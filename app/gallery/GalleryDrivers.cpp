#include "app/gallery/GalleryDrivers.h"
#include "client/presentation/materials/SetInstancedCardProperties.h"
#include "client/presentation/preview/SetAnimation.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane {

void GalleryCard::Started() {
    object().Get<Client::SetInstancedCardProperties>()->Initialize(object().GetAllInChildren<Renderer>());
}

void GalleryCard::LateUpdated() {
    object().Get<Client::SetInstancedCardProperties>()->SetCardState(brightness, grayscale);
}

Routine GalleryAnimationLoop::Loop() {
    const auto animations = object().GetAllInChildren<Client::SetAnimation>();
    for (std::size_t i = 0; !animations.empty(); i = (i + 1) % animations.size()) {
        animations[i]->Play = true;
        co_await Seconds{interval};
    }
}

} // namespace Korvane
