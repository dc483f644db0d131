/*
 * Forwards studio-wide calls to the camera and to the anchors, which hold the models. `Initialize`
 * prepares an instance once, while models and the render texture last only until
 * `OnReturnedToPool` clears both.
 */
#include "client/presentation/studio/PhotoStudio.h"
#include <fmt/format.h>

namespace Korvane::Client {

void PhotoStudio::Initialize() {
    _camera->Initialize(_useHdr);
    for (const auto& anchor : _anchors) anchor->Initialize();
}

void PhotoStudio::AttachModel(Component& model, std::size_t anchorIndex) {
    if (anchorIndex >= _anchors.size())
        throw ArgumentException(fmt::format("\"{}\" has no anchor {}.", object().name, anchorIndex), "anchorIndex");
    _anchors[anchorIndex]->AttachModel(model);
}

// With more models than anchors, the first surplus one throws after the earlier ones are attached;
// with fewer, the remaining anchors keep what they had.
void PhotoStudio::SetPhotoModels(const std::vector<Ref<Component>>& models) {
    for (std::size_t i = 0; i < models.size(); ++i) AttachModel(*models[i], i);
}

void PhotoStudio::Show(bool value) {
    for (const auto& anchor : _anchors) anchor->Show(value);
    object().SetActive(value);
}

void PhotoStudio::OnReturnedToPool() {
    for (const auto& anchor : _anchors) anchor->ClearAttachedModel();
    _camera->ReleaseRenderTexture();
}

} // namespace Korvane::Client
