#pragma once
#include "engine/math/Math.h"
#include <optional>

namespace Engine {

struct Ray {
    vec3 origin{0}, direction{0, 0, 1};
    vec3 At(float distance) const { return origin + direction * distance; }
    /// The intersection with the plane through `point`, if any.
    std::optional<vec3> IntersectPlane(vec3 point, vec3 normal) const;
};

} // namespace Engine
