#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

struct LinePoint {
    vec3 position{0}; // in world space
    float width = 0.1f;
    Color color;
};
/// Draws an anti-aliased, camera-facing polyline with a width and colour for each point.
void DrawLine(Painter& painter, std::span<const LinePoint> points);

/// A polyline through points in its object's local space.
class LineRenderer : public Renderer {
public:
    std::vector<vec3> points;
    float width = 0.1f;
    Color color;
    bool closed = false; // joins the last point to the first
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (points, width, color, closed), (), ())

private:
    std::vector<LinePoint> _linePoints; // reused to avoid allocations
};

/// A fading trail behind a moving object.
class TrailRenderer : public Renderer {
public:
    float lifetime = 0.4f; // in seconds
    float width = 0.3f;    // at the object; tapers to zero
    Color color, endColor{1, 1, 1, 0};
    /// Removes the trail. Call it after teleporting the object.
    void Clear() { _samples.clear(); }
    void Draw(Painter& painter) override;
    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (lifetime, width, color, endColor), (), ())

protected:
    void LateUpdated() override;
    void Disabled() override { Clear(); }

private:
    struct Sample {
        vec3 position;
        double time;
    };
    std::vector<Sample> _samples; // oldest first
    std::vector<LinePoint> _linePoints;
};

} // namespace Engine
