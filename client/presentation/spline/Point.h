#pragma once
#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"
#include <optional>

namespace Korvane::Client::Splines {
using namespace Engine;

/// A point of a spline. Position and handles are in world space.
struct Point {
    vec3 Position{0};
    vec3 ForwardHandle{0}, BackwardHandle{0}; // the Bézier control points after and before it
    float Width = 3;                          // of the road
    Engine::Color Color;
};
BOOST_DESCRIBE_STRUCT(Point, (), (Position, Width, Color))

/// An end of a spline, which stands where its object does.
class Anchor : public Point {
public:
    Ref<SceneObject> Parent;

    /// Takes the position of its object.
    void Follow() { Position = Parent->WorldPosition(); }
    /// Whether its object has moved since the last call; true at the first.
    bool HasMoved();
    /// From world space to its object's.
    mat4 GetTRS() const;

    BOOST_DESCRIBE_CLASS(Anchor, (), (Parent, Width, Color), (), ())

private:
    std::optional<vec3> _previousPosition;
};

} // namespace Korvane::Client::Splines
