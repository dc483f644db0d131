#pragma once
#include "engine/render/Renderer.h"

namespace Engine {

struct LinePoint {
    vec3 at{0}; // in the world
    float width = 0.1f;
    Color color;
};
/// Draws a line with smooth edges, as wide everywhere as its points say, whichever way it runs.
void DrawLine(Painter& painter, std::span<const LinePoint> points);

/// A line through points of its object's own space.
class LineRenderer : public Renderer {
public:
    std::vector<vec3> points;
    float width = 0.1f;
    Color color;
    bool closed = false; // leads back to its start
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (points, width, color, closed), (), ())

private:
    std::vector<LinePoint> _drawn; // kept for its memory
};

/// What its object leaves behind while it moves.
class TrailRenderer : public Renderer {
public:
    float seconds = 0.4f; // that it stays
    float width = 0.3f;   // at the object; it ends in a point
    Color color, end{1, 1, 1, 0};
    /// Forgets the way so far: after a jump to another place.
    void Clear() { _way.clear(); }
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (seconds, width, color, end), (), ())

protected:
    void LateUpdated() override;
    void Disabled() override { Clear(); }

private:
    struct Place {
        vec3 at;
        double time;
    };
    std::vector<Place> _way; // oldest first
    std::vector<LinePoint> _drawn;
};

} // namespace Engine
