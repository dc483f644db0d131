#pragma once
#include "engine/math/Math.h"

namespace Korvane::Client {
using Engine::vec2;

/// The distance from the infinite line through a and b.
float GetDistanceToLine(vec2 point, vec2 a, vec2 b);
/// Twice the area between the three points; its sign says on which side of the others the first one lies.
float CalculateDiagonal(vec2 p1, vec2 p2, vec2 p3);
/// Edges and corners count as inside.
bool IsPointInTriangle(vec2 point, vec2 p1, vec2 p2, vec2 p3);
/// The corners in order.
bool IsPointInQuad(vec2 point, vec2 p1, vec2 p2, vec2 p3, vec2 p4);

} // namespace Korvane::Client
