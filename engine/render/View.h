#pragma once
#include "engine/math/Math.h"

namespace Engine {

class Camera;

/// The projection from world space to a render target. Pixels count from the lower left corner. By default world
/// positions are pixels, as on an overlay canvas.
struct View {
    vec2 size{0};    // of the render target, in pixels
    float scale = 1; // pixels per world unit at depth 1
    bool perspective = false;
    float nearPlane = 0, farPlane = 0; // both 0: nothing in front of the camera is clipped
    vec3 cameraPosition{0}, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};

    static View Of(const Camera& camera, vec2 size);
    /// Returns pixels and depth. The depth is 0 for points behind the camera, and 1 without perspective.
    vec3 Project(vec3 world) const;
    vec3 Unproject(vec2 pixel, float depth) const;
    /// Maps positions relative to the camera to clip space. Working relative to the camera keeps the precision far
    /// from the world's origin.
    mat4 ViewProjection() const;
    /// The whole target.
    Rect rect() const { return {vec2(0), size}; }
};

/// The common part of two rectangles; its size is zero if there is none.
Rect Intersection(const Rect& a, const Rect& b);

} // namespace Engine
