/*
 * Sets the target's opacity in each late update from the depth of this object in the main camera's
 * view.
 */
#include "client/map/camera/CameraDistanceFade.h"

namespace Korvane::Client {

void CameraDistanceFade::LateUpdated() {
    // Looks for the main camera again once the stored one is gone or has stopped running.
    if (!_camera || !_camera->running()) _camera = Camera::Main();
    if (!_camera) return;
    // With depths of 10 for hidden and 20 for visible, an object at 15 gets an alpha of 0.5.
    _target->alpha = InverseLerp(_hiddenDepth, _visibleDepth, _camera->WorldToScreen(object().WorldPosition()).z);
    _target->SetActive(_target->alpha > 0);
}

} // namespace Korvane::Client
