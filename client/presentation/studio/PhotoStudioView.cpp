/*
 * Borrows a studio from the service and puts its camera's texture on the image. The texture is
 * checked whenever drawing begins, so that it follows the image's size. The camera draws only
 * while this view is running.
 */
#include "client/presentation/studio/PhotoStudioView.h"
#include "client/presentation/studio/PhotoStudioService.h"
#include "engine/frame/World.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

void PhotoStudioView::Initialize(PhotoStudioType studioType) {
    // Returns a studio from an earlier call first, so that its slot is freed.
    Terminate();
    _photoStudio = _photoStudioService->Get(studioType);
    SetRenderTexture();
    _drawingBegins = World::Get().DrawingBegins.Subscribe([this] {
        if (running()) SetRenderTexture();
    });
    Show(false);
}

void PhotoStudioView::Terminate() {
    _drawingBegins = {};
    if (!_photoStudio || _photoStudio->object().destroyed()) return;
    // The image lets go of the texture here, as the returned studio's camera drops it too.
    if (_image) _image->texture = nullptr;
    _photoStudioService->Return(std::exchange(_photoStudio, {}));
}

// Needs a studio, so `Initialize` must come first.
void PhotoStudioView::Set(Component& model) {
    Show(true);
    _photoStudio->SetPhotoModel(model);
}

void PhotoStudioView::Set(const std::vector<Ref<Component>>& models) {
    Show(true);
    _photoStudio->SetPhotoModels(models);
}

void PhotoStudioView::Show(bool value) {
    object().SetActive(value);
    if (_photoStudio) _photoStudio->Show(value);
}

// The studio is not drawn while its picture is hidden with the screen around it.
void PhotoStudioView::Enabled() {
    if (_photoStudio) _photoStudio->Camera().Camera().SetEnabled(true);
}

void PhotoStudioView::Disabled() {
    if (_photoStudio) _photoStudio->Camera().Camera().SetEnabled(false);
}

void PhotoStudioView::SetRenderTexture() {
    // The conversion to integers cuts fractions off, and at least one pixel remains: 300.7 by 0
    // becomes 300 by 1.
    const glm::ivec2 size = glm::max(_image->object().rect().size, vec2(1));
    auto& camera = _photoStudio->Camera();
    // Comparing with the rounded size keeps a fractional image size from making a new texture on
    // each check.
    if (_image->texture && _image->texture == camera.Camera().target && camera.Camera().pixelSize() == vec2(size))
        return;
    _image->texture = camera.CreateRenderTexture(size.x, size.y);
    // `CreateRenderTexture` has switched the camera on, which must be undone while the view is not
    // running.
    camera.Camera().SetEnabled(running());
}

} // namespace Korvane::Client
