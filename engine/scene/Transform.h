#pragma once
#include "common/json/Describe.h"
#include "engine/math/Math.h"
#include <array>

namespace Engine {

/// An object's resolved world transform and rectangle, used by layout, drawing and hit testing.
struct Placement {
    mat4 toWorld{1}; // from the object's own space, whose origin is its pivot
    vec2 pivot{0.5f};
    vec2 size{0};
    /// The rectangle in the object's own space.
    Rect rect() const { return {-pivot * size, size}; }
};

/// World position, rotation and scale. Compare two to detect movement.
struct Pose {
    vec3 position{0};
    quat rotation{1, 0, 0, 0};
    vec3 scale{1};
    bool operator==(const Pose&) const = default;
};

/// An object's position, rotation, scale and rectangle relative to its parent. Scene and canvas objects share it: a
/// scene object is a rectangle of size zero, and under such a parent all anchors are at the parent's position.
///
/// Content, code, tweens and timelines write the fields directly. Derived values are computed on demand and never
/// cached.
class Transform {
public:
    vec3 position{0}; // of the pivot, relative to the anchors or to its slot in a row or grid
    vec3 angles{0};
    vec3 scale{1};
    vec2 anchorMin{0.5f}, anchorMax{0.5f}; // fractions of the parent's rectangle; 0 is left and bottom
    vec2 pivot{0.5f};                      // fractions of its own rectangle
    vec2 size{0};                          // added to the span of the anchors

    /// What the layout adds to position and size. Only layout writes them.
    vec2 layoutPosition{0}, layoutSize{0};

    Placement WorldPlacement() const;
    /// The same, for top-down traversals that already have the parent's placement.
    Placement PlacementIn(const Placement& parent) const;

    // ---- world space
    vec3 WorldPosition() const;
    void SetWorldPosition(vec3 position);
    quat WorldRotation() const;
    void SetWorldRotation(const quat& rotation);
    vec3 WorldScale() const;
    Pose WorldPose() const { return {WorldPosition(), WorldRotation(), WorldScale()}; }
    void SetWorldPose(const Pose& pose);
    vec3 Right() const;
    vec3 Up() const;
    vec3 Forward() const;
    vec3 ToWorld(vec3 point) const; // from local space
    vec3 ToLocal(vec3 point) const; // from world space
    void LookAt(vec3 point, vec3 up = {0, 1, 0});

    // ---- parent space
    /// Relative to the parent's pivot. Equals `position` when no rectangles are involved.
    vec3 LocalPosition() const;
    void SetLocalPosition(vec3 position);
    quat Rotation() const { return FromAngles(angles); }
    void SetRotation(const quat& rotation) { angles = ToAngles(rotation); }
    /// Rotates about an axis in local space.
    void Rotate(vec3 axis, float degrees);

    // ---- rectangle
    /// Relative to the anchors, including the layout's offset.
    vec2 AnchoredPosition() const { return vec2(position) + layoutPosition; }
    void SetAnchoredPosition(vec2 at) { position = vec3(at - layoutPosition, position.z); }
    /// In its own space: the pivot is (0, 0).
    Rect rect() const { return WorldPlacement().rect(); }
    /// From the lower left anchor to the lower left corner, and from the upper right anchor to the upper right one.
    vec2 OffsetMin() const;
    vec2 OffsetMax() const;
    void SetOffsetMin(vec2 offset);
    void SetOffsetMax(vec2 offset);
    /// Sets the resulting size along one axis (0 or 1), regardless of the anchors.
    void SetSize(int axis, float size);
    enum class Edge { Left, Right, Bottom, Top };
    /// Anchors it to an edge of its parent, at that distance from it and with that size along the edge's normal.
    void SetInset(Edge edge, float inset, float size);
    /// Lower left, upper left, upper right, lower right.
    std::array<vec3, 4> WorldCorners() const;

    BOOST_DESCRIBE_CLASS(Transform, (), (position, angles, scale, anchorMin, anchorMax, pivot, size), (), ())

protected:
    Transform() = default;
    Transform* _parent = nullptr;

private:
    vec2 AnchorPoint(const Placement& parent) const; // from the parent's pivot
    Placement ParentPlacement() const { return _parent ? _parent->WorldPlacement() : Placement(); }
    quat ParentRotation() const { return _parent ? _parent->WorldRotation() : quat(1, 0, 0, 0); }
};

} // namespace Engine
