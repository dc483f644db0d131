#pragma once
#include "engine/math/Math.h"
#include <glm/geometric.hpp>

namespace Engine {

/// The unit vector, or zero for a vector without length.
inline vec3 Normalized(vec3 vector) {
    const float length = glm::length(vector);
    return length > 1e-5f ? vector / length : vec3(0);
}

/// Moves by at most `maxDistance` and never past the target.
inline vec3 MoveTowards(vec3 from, vec3 to, float maxDistance) {
    return glm::distance(from, to) <= maxDistance ? to : from + Normalized(to - from) * maxDistance;
}

} // namespace Engine
