/*
 * Three independent components that deal with cameras: one turns its object each frame, one joins
 * the UI camera to a scene's camera, and one recomputes a lens each frame.
 */
#include "client/presentation/cameras/CameraComponents.h"
#include "client/foundation/screens/IUiService.h"
#include "common/container/ServiceLocator.h"
#include <glm/trigonometric.hpp>

namespace Korvane::Client {

void LookAtCamera::Updated() {
    if (_currentCamera) object().LookAt(_currentCamera->object().WorldPosition());
}

void UiCameraStacker::Created() {
    // A camera assigned in the content takes precedence.
    if (!_camera) _camera = object().Get<Camera>();
    auto* uiService = ServiceLocator<IUiService>::Find();
    if (!uiService) return;
    if (_camera && _camera->renderType == Camera::RenderType::Base) _camera->stack.emplace_back(uiService->UiCamera());
    uiService->SetCameraRenderType(Camera::RenderType::Overlay);
}

float VerticalAspect::CalculateVerticalFoV(float hFoVInDeg, float aspectRatio) {
    // Halves the angle, divides its tangent by width over height, and doubles the result: 90
    // degrees at aspect 2 gives atan(0.5) * 2, about 53.1.
    return glm::degrees(2 * std::atan(std::tan(glm::radians(hFoVInDeg) / 2) / aspectRatio));
}

void VerticalAspect::Enabled() {
    if (!_virtualCamera) _virtualCamera = object().Get<VirtualCamera>();
    SetCameraFoV();
}

void VerticalAspect::SetCameraFoV() const {
    // The larger angle wins: with a minimum of 60, the 53.1 above becomes 60. Without a main
    // camera the lens keeps its last value.
    if (const auto camera = Camera::Main(); camera && _virtualCamera)
        _virtualCamera->lens.fieldOfView =
            std::max(_minVerticalFOV, CalculateVerticalFoV(_horizontalFOV, camera->aspect()));
}

} // namespace Korvane::Client
