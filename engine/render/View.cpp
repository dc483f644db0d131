#include "engine/render/View.h"
#include "engine/stage/Camera.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

View View::Of(const Camera& camera, vec2 size) {
    const auto axes = glm::mat3_cast(camera.object().WorldRotation());
    return {.size = size,
            .scale = size.y / 2 / std::tan(glm::radians(camera.lens.fieldOfView) / 2),
            .perspective = true,
            .nearPlane = camera.lens.nearPlane,
            .farPlane = camera.lens.farPlane,
            .cameraPosition = camera.object().WorldPosition(),
            .right = axes[0],
            .up = axes[1],
            .forward = axes[2]};
}

vec3 View::Project(vec3 world) const {
    if (!perspective) return {world.x, world.y, 1};
    const vec3 offset = world - cameraPosition;
    const float depth = glm::dot(offset, forward);
    if (!(depth > 0)) return vec3(0);
    return vec3(size / 2.f + vec2(glm::dot(offset, right), glm::dot(offset, up)) * (scale / depth), depth);
}

vec3 View::Unproject(vec2 pixel, float depth) const {
    if (!perspective) return vec3(pixel, 0);
    const vec2 offset = (pixel - size / 2.f) * (depth / scale);
    return cameraPosition + (right * offset.x + up * offset.y + forward * depth);
}

mat4 View::ViewProjection() const {
    mat4 projection(0);
    projection[0].x = 2 * scale / size.x;
    projection[1].y = 2 * scale / size.y;
    if (!perspective) return projection[3] = {-1, -1, 0, 1}, projection;
    projection[2].w = 1;
    if (farPlane > nearPlane) {
        projection[2].z = (farPlane + nearPlane) / (farPlane - nearPlane);
        projection[3].z = -2 * farPlane * nearPlane / (farPlane - nearPlane);
    }
    return projection * mat4(glm::transpose(glm::mat3(right, up, forward)));
}

Rect Intersection(const Rect& a, const Rect& b) {
    const vec2 min = glm::max(a.min, b.min);
    return {min, glm::max(glm::min(a.max(), b.max()) - min, vec2(0))};
}

} // namespace Engine
