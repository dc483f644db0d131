#include "engine/stage/Collider.h"
#include "engine/frame/Running.h"
#include <glm/geometric.hpp>

namespace Engine {

void Collider::Enabled() { Running<Collider>::Add(*this); }
void Collider::Disabled() { Running<Collider>::Remove(*this); }

std::optional<vec3> Ray::OnPlane(vec3 point, vec3 normal) const {
    const float towards = glm::dot(direction, normal);
    const float distance = towards == 0 ? -1 : glm::dot(point - origin, normal) / towards;
    return distance >= 0 ? std::optional(At(distance)) : std::nullopt;
}

std::optional<float> BoxCollider::Meet(const Ray& ray) const {
    float in = 0, out = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis) {
        const float from = ray.origin[axis] - center[axis], way = ray.direction[axis], half = size[axis] / 2;
        if (way == 0 && std::abs(from) > half) return {};
        if (way == 0) continue;
        const auto [near, far] = std::minmax({(-half - from) / way, (half - from) / way});
        in = std::max(in, near);
        out = std::min(out, far);
    }
    return in <= out ? std::optional(in) : std::nullopt;
}

/// When something on its way comes as near to the origin as this for the first time.
static std::optional<float> Nears(vec3 from, vec3 way, float radius) {
    const float a = glm::dot(way, way), b = glm::dot(from, way), c = glm::dot(from, from) - radius * radius;
    const float root = b * b - a * c;
    const float time = a > 0 && root >= 0 ? (-b - std::sqrt(root)) / a : -1;
    return time >= 0 ? std::optional(time) : std::nullopt;
}

std::optional<float> CapsuleCollider::Meet(const Ray& ray) const {
    const vec3 from = ray.origin - center, way = ray.direction;
    const float reach = std::max(height / 2 - radius, 0.f);
    if (glm::length(from - vec3(0, std::clamp(from.y, -reach, reach), 0)) <= radius) return 0;
    const auto tube = Nears({from.x, 0, from.z}, {way.x, 0, way.z}, radius);
    if (tube && std::abs(from.y + way.y * *tube) <= reach) return tube;
    const auto lower = Nears(from + vec3(0, reach, 0), way, radius),
               upper = Nears(from - vec3(0, reach, 0), way, radius);
    return lower && upper ? std::min(lower, upper) : lower ? lower : upper;
}

std::optional<Hit> CastRay(const Ray& ray, const std::function<bool(const Collider&)>& wanted) {
    std::optional<Hit> nearest;
    Running<Collider>::ForEach([&](Collider& collider) {
        if (!wanted(collider)) return;
        const vec3 origin = collider.object().ToLocal(ray.origin);
        const vec3 direction = collider.object().ToLocal(ray.origin + ray.direction) - origin;
        const auto distance = collider.Meet({origin, direction});
        if (distance && (!nearest || *distance < nearest->distance)) nearest = {collider, ray.At(*distance), *distance};
    });
    return nearest;
}

std::optional<Hit> CastRay(const Ray& ray, std::string_view layer) {
    return CastRay(ray, [&](const Collider& collider) { return collider.object().Layer() == layer; });
}

} // namespace Engine
