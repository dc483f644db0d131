/*
 * Tests rays against colliders and returns the nearest hit. CastRay walks the enabled colliders,
 * moves the ray into the local space of each one that passes the filter, and asks its Intersect
 * for a distance. That distance counts multiples of the ray's direction vector, so it is a length
 * only if the direction has length 1.
 */
#include "engine/stage/Collider.h"
#include "engine/frame/RunningComponents.h"
#include <glm/geometric.hpp>

namespace Engine {

void Collider::Enabled() { RunningComponents<Collider>::Add(*this); }
void Collider::Disabled() { RunningComponents<Collider>::Remove(*this); }

std::optional<vec3> Ray::IntersectPlane(vec3 point, vec3 normal) const {
    const float denominator = glm::dot(direction, normal);
    // A parallel ray gets -1 and so no hit, even if it lies in the plane.
    const float distance = denominator == 0 ? -1 : glm::dot(point - origin, normal) / denominator;
    return distance >= 0 ? std::optional(At(distance)) : std::nullopt;
}

std::optional<float> BoxCollider::Intersect(const Ray& ray) const {
    float enter = 0, exit = std::numeric_limits<float>::infinity();
    // Each axis narrows the stretch of the ray that lies between two faces. A box of size 1 at 0
    // and a ray from z = -5 along z give 4.5 to 5.5, so the result is 4.5. As the stretch starts
    // at 0, a ray from inside gives 0.
    for (int axis = 0; axis < 3; ++axis) {
        const float from = ray.origin[axis] - center[axis], direction = ray.direction[axis], half = size[axis] / 2;
        if (direction == 0 && std::abs(from) > half) return {};
        if (direction == 0) continue;
        const auto [near, far] = std::minmax({(-half - from) / direction, (half - from) / direction});
        enter = std::max(enter, near);
        exit = std::min(exit, far);
    }
    return enter <= exit ? std::optional(enter) : std::nullopt;
}

/// The first intersection of a ray with a sphere around the origin.
static std::optional<float> IntersectSphere(vec3 from, vec3 direction, float radius) {
    const float a = glm::dot(direction, direction), b = glm::dot(from, direction),
                c = glm::dot(from, from) - radius * radius;
    const float discriminant = b * b - a * c;
    // The smaller root is the entry. It is negative for a start inside, which gives no hit, so the
    // capsule tests that case first. The capsule also passes a zero direction here when its ray is
    // vertical.
    const float t = a > 0 && discriminant >= 0 ? (-b - std::sqrt(discriminant)) / a : -1;
    return t >= 0 ? std::optional(t) : std::nullopt;
}

std::optional<float> CapsuleCollider::Intersect(const Ray& ray) const {
    const vec3 from = ray.origin - center, direction = ray.direction;
    const float halfSegment = std::max(height / 2 - radius, 0.f);
    if (glm::length(from - vec3(0, std::clamp(from.y, -halfSegment, halfSegment), 0)) <= radius) return 0;
    // Without y, the side becomes a circle test. Its hit counts only between the centers of the
    // caps; otherwise the two cap spheres decide.
    const auto cylinder = IntersectSphere({from.x, 0, from.z}, {direction.x, 0, direction.z}, radius);
    if (cylinder && std::abs(from.y + direction.y * *cylinder) <= halfSegment) return cylinder;
    const auto lower = IntersectSphere(from + vec3(0, halfSegment, 0), direction, radius),
               upper = IntersectSphere(from - vec3(0, halfSegment, 0), direction, radius);
    return lower && upper ? std::min(lower, upper) : lower ? lower : upper;
}

std::optional<RaycastHit> CastRay(const Ray& ray, const std::function<bool(const Collider&)>& filter) {
    std::optional<RaycastHit> nearest;
    RunningComponents<Collider>::ForEach([&](Collider& collider) {
        if (!filter(collider)) return;
        const vec3 origin = collider.object().ToLocal(ray.origin);
        // Left unnormalized, so that the local distance also holds on the world ray and hits on
        // objects of different scale can be compared.
        const vec3 direction = collider.object().ToLocal(ray.origin + ray.direction) - origin;
        const auto distance = collider.Intersect({origin, direction});
        if (distance && (!nearest || *distance < nearest->distance)) nearest = {collider, ray.At(*distance), *distance};
    });
    return nearest;
}

std::optional<RaycastHit> CastRay(const Ray& ray, std::string_view layer) {
    return CastRay(ray, [&](const Collider& collider) { return collider.object().Layer() == layer; });
}

} // namespace Engine
