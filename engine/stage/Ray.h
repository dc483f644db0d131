#pragma once
#include "engine/scene/Math.h"
#include <optional>

namespace Engine {

struct Ray {
    vec3 origin{0}, direction{0, 0, 1};
    vec3 At(float distance) const { return origin + direction * distance; }
    /// Where it meets an endless plane through that point.
    std::optional<vec3> OnPlane(vec3 point, vec3 normal) const;
};

} // namespace Engine
