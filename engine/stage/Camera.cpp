/*
 * Finds the main camera and converts between world space, pixels and viewport fractions.
 * Projection goes through WorldToScreenMatrix, which leaves the depth in w; the way back goes
 * through a View made for the same camera and pixel size. Enabled cameras enter the running list
 * that Main reads, and disabled ones leave it.
 */
#include "engine/stage/Camera.h"
#include "engine/frame/RunningComponents.h"
#include "engine/render/Screen.h"
#include "engine/render/View.h"
#include "engine/render/textures/Texture.h"
#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

Ref<Camera> Camera::Main() {
    // Bars and canvases ask in every frame, so the hierarchy is searched only to choose among several.
    Ref<Camera> found;
    int candidates = 0;
    RunningComponents<Camera>::ForEach([&](Camera& camera) {
        if (camera.object().tag == "MainCamera") found = camera, ++candidates;
    });
    if (candidates <= 1) return found;
    // With several candidates the last one of the loop is dropped, and the hierarchy decides
    // instead.
    found = {};
    World::Get().root().Visit([&](SceneObject& object) {
        if (found || !object.active()) return false;
        if (object.tag == "MainCamera")
            if (const auto camera = object.Get<Camera>(); camera && camera->running()) found = camera;
        return !found;
    });
    return found;
}

void Camera::Enabled() { RunningComponents<Camera>::Add(*this); }
void Camera::Disabled() { RunningComponents<Camera>::Remove(*this); }

bool Camera::CanSee(const SceneObject& object) const {
    return layers.empty() || std::ranges::find(layers, object.Layer()) != layers.end();
}

vec2 Camera::pixelSize() const { return target ? vec2(target->width(), target->height()) : Screen::Get().size(); }

mat4 Camera::WorldToScreenMatrix() const {
    const vec2 center = pixelSize() / 2.f;
    // The focal length in pixels: a height of 1080 and 60 degrees give 540 / tan(30) = 935, so a
    // point 1 unit to the right at depth 10 lands 93.5 pixels right of the center.
    const float focalLength = center.y / std::tan(glm::radians(lens.fieldOfView) / 2);
    mat4 projection(0);
    projection[0].x = projection[1].y = focalLength;
    // Adds the center times z to x and y and copies z to w, so that dividing by w restores the
    // plain center.
    projection[2] = vec4(center, 1, 1);
    return projection * glm::mat4_cast(glm::conjugate(object().WorldRotation())) *
           glm::translate(mat4(1), -object().WorldPosition());
}

vec3 Camera::WorldToScreen(vec3 point) const {
    const vec4 projected = WorldToScreenMatrix() * vec4(point, 1);
    return vec3(vec2(projected) / projected.w, projected.w);
}

vec3 Camera::WorldToViewport(vec3 point) const { return WorldToScreen(point) / vec3(pixelSize(), 1); }

vec3 Camera::ScreenToWorld(vec3 pixelAndDepth) const {
    return View::Of(*this, pixelSize()).Unproject(pixelAndDepth, pixelAndDepth.z);
}

Ray Camera::ScreenRay(vec2 pixel) const {
    const vec3 origin = object().WorldPosition();
    // Another positive depth would give the same line. Normalizing makes distances along the ray
    // world units.
    return {origin, glm::normalize(ScreenToWorld(vec3(pixel, 1)) - origin)};
}

} // namespace Engine
