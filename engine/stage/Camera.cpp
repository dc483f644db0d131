#include "engine/stage/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <algorithm>

namespace Engine {

Ref<Camera> Camera::Main() {
    Ref<Camera> found;
    World::Get().root().Visit([&](SceneObject& object) {
        if (found || !object.active()) return false;
        if (object.tag == "MainCamera")
            if (const auto camera = object.Get<Camera>(); camera && camera->running()) found = camera;
        return !found;
    });
    return found;
}

bool Camera::Sees(const SceneObject& object) const {
    return layers.empty() || std::ranges::find(layers, object.Layer()) != layers.end();
}

vec2 Camera::pixels() const { return target ? vec2(target->width(), target->height()) : Screen::Get().size(); }

mat4 Camera::ToScreen() const {
    const vec2 middle = pixels() / 2.f;
    const float focus = middle.y / std::tan(glm::radians(lens.fieldOfView) / 2);
    mat4 picture(0);
    picture[0].x = picture[1].y = focus;
    picture[2] = vec4(middle, 1, 1);
    return picture * glm::mat4_cast(glm::conjugate(object().WorldRotation())) *
           glm::translate(mat4(1), -object().WorldPosition());
}

vec3 Camera::WorldToScreen(vec3 point) const {
    const vec4 seen = ToScreen() * vec4(point, 1);
    return vec3(vec2(seen) / seen.w, seen.w);
}

vec3 Camera::WorldToViewport(vec3 point) const { return WorldToScreen(point) / vec3(pixels(), 1); }

vec3 Camera::ScreenToWorld(vec3 pixelAndDepth) const {
    const vec2 middle = pixels() / 2.f;
    const float depth = pixelAndDepth.z, focus = middle.y / std::tan(glm::radians(lens.fieldOfView) / 2);
    const vec3 seen((vec2(pixelAndDepth) - middle) * depth / focus, depth);
    return object().WorldPosition() + object().WorldRotation() * seen;
}

Ray Camera::ScreenRay(vec2 pixel) const {
    const vec3 origin = object().WorldPosition();
    return {origin, glm::normalize(ScreenToWorld(vec3(pixel, 1)) - origin)};
}

} // namespace Engine
