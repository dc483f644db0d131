/*
 * Helpers for whole scene objects: one sets a layer throughout a hierarchy, the other hides or
 * destroys development-only objects on creation.
 */
#include "client/foundation/objects/SceneObjectExtensions.h"

namespace Korvane::Client {

void SetLayerInChildren(SceneObject& object, const std::string& layer) {
    object.Visit([&](SceneObject& each) {
        each.layer = layer;
        return true;
    });
}

void EditorOnly::Created() {
    object().SetActive(false);
    if (_destroyOnLoad) object().Destroy();
}

} // namespace Korvane::Client
