#pragma once
#include "engine/render/renderers/Renderer.h"

namespace Engine {

struct LinePoint {
    vec3 position{0}; // in world space
    float width = 0.1f;
    Color color;
};
/// Draws an anti-aliased, camera-facing polyline with a width and colour for each point. The x of its texture
/// coordinates runs along it, the y across.
void DrawLine(Painter& painter, std::span<const LinePoint> points, const Appearance& appearance);

/// A polyline through points.
class LineRenderer : public Renderer {
public:
    LineRenderer() { grouped = false; }
    std::vector<vec3> points;
    float width = 0.1f;
    bool closed = false;     // joins the last point to the first
    bool worldSpace = false; // otherwise the points are in its object's local space
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (points, width, closed, worldSpace), (), ())

private:
    std::vector<LinePoint> _linePoints; // reused to avoid allocations
};

/// A fading trail behind a moving object.
class TrailRenderer : public Renderer {
public:
    TrailRenderer() { grouped = false; }
    float lifetime = 0.4f;      // in seconds
    float width = 0.3f;         // at the object; tapers to zero
    Color endColor{1, 1, 1, 0}; // `color` turns into it with age
    /// Removes the trail. Call it after teleporting the object.
    void Clear() { _samples.clear(); }
    void Draw(Painter& painter, const mat4& toWorld) override;
    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (lifetime, width, endColor), (), ())

protected:
    void LateUpdated() override;
    void Disabled() override { Clear(); }

private:
    struct Sample {
        vec3 position;
        float age;
    };
    std::vector<Sample> _samples; // oldest first
    std::vector<LinePoint> _linePoints;
};

} // namespace Engine
