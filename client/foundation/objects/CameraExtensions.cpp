/*
 * Converts world points to screen or UI coordinates by projecting them through the camera and then
 * working on the 2D result.
 */
#include "client/foundation/objects/CameraExtensions.h"
#include "engine/render/Screen.h"
#include <glm/common.hpp>

namespace Korvane::Client {

vec3 GetPositionAtDepth(const Camera& camera, vec3 worldPoint, float depth) {
    return camera.ScreenToWorld({vec2(camera.WorldToScreen(worldPoint)), depth});
}

vec3 ResetPositionAtDepth(const Camera& camera, vec3 worldPoint) {
    const vec2 screen = Screen::Get().size(), edge = screen * (screen.y / screen.x / 2);
    // On a 1000 x 500 screen the edge is (250, 125), so distances from the centre double: x = 600
    // becomes 700.
    const vec2 moved = (vec2(camera.WorldToScreen(worldPoint)) - edge) * screen / (screen - edge * 2.f);
    return {glm::clamp(moved, vec2(1), screen - 1.f), 0};
}

vec3 GetUiPosition(const Camera& camera, vec3 worldPoint, const Ref<SceneObject>& uiContainer) {
    const auto screenPoint = camera.WorldToScreen(worldPoint);
    if (!uiContainer) return screenPoint;
    // At pixel 750 of 1000, a container 400 wide gives (0.75 - 0.5) * 400 = 100.
    return {(vec2(screenPoint) / camera.pixelSize() - 0.5f) * uiContainer->rect().size, 0};
}

} // namespace Korvane::Client
