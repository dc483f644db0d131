/*
 * Detects an anchor's movement by swapping its fresh position into the stored one, and inverts its
 * object's placement.
 */
#include "client/presentation/spline/Point.h"
#include <glm/matrix.hpp>

namespace Korvane::Client::Splines {

bool Anchor::HasMoved() {
    Follow();
    return std::exchange(_previousPosition, Position) != Position;
}

mat4 Anchor::GetTRS() const { return glm::inverse(Parent->WorldPlacement().toWorld); }

} // namespace Korvane::Client::Splines
