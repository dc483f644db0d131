/*
 * Measures and tests points with one signed cross product, on which the other functions build.
 */
#include "client/foundation/values/Vector2Extensions.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Korvane::Client {

// The points (0, 0), (4, 0) and (0, 3) give 12 for an area of 6.
float CalculateDiagonal(vec2 p1, vec2 p2, vec2 p3) {
    return (p1.x - p3.x) * (p2.y - p3.y) - (p2.x - p3.x) * (p1.y - p3.y);
}

float GetDistanceToLine(vec2 point, vec2 a, vec2 b) {
    return std::abs(CalculateDiagonal(point, a, b)) / glm::distance(a, b);
}

bool IsPointInTriangle(vec2 point, vec2 p1, vec2 p2, vec2 p3) {
    const auto [least, most] = std::minmax(
        {CalculateDiagonal(point, p1, p2), CalculateDiagonal(point, p2, p3), CalculateDiagonal(point, p3, p1)});
    // Inside, no two signs differ; accepting both directions lets the corners run either way
    // round.
    return least >= 0 || most <= 0;
}

bool IsPointInQuad(vec2 point, vec2 p1, vec2 p2, vec2 p3, vec2 p4) {
    return IsPointInTriangle(point, p1, p2, p3) || IsPointInTriangle(point, p1, p3, p4);
}

} // namespace Korvane::Client
