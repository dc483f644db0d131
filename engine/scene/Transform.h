#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Math.h"
#include <array>

namespace Engine {

/// Where an object has come to stand: what its layout, its drawing and the pointer go by.
struct Placement {
    mat4 toWorld{1}; // from the object's own space, whose origin is its pivot
    vec2 pivot{0.5f};
    vec2 size{0};
    /// The rectangle in the object's own space.
    Rect rect() const { return {-pivot * size, size}; }
};

/// Place, turn and size in the world. Who wants to know whether something has moved compares two of them.
struct Pose {
    vec3 position{0};
    quat rotation{1, 0, 0, 0};
    vec3 scale{1};
    bool operator==(const Pose&) const = default;
};

/// How an object stands below its parent. A point of the scene and a rectangle of a canvas are the same thing here: a
/// point is a rectangle without size, and below a parent without size all anchors lie on the parent itself.
///
/// The fields are plain numbers. Content, code, tweens and timelines write them, and everything else follows from them
/// whenever it is asked for: nothing is cached, so nothing can be stale.
class Transform {
public:
    vec3 position{0}; // of the pivot, from the anchors; below a row or grid: from the place that the child gets there
    vec3 angles{0};
    vec3 scale{1};
    vec2 anchorMin{0.5f}, anchorMax{0.5f}; // as parts of the parent's rectangle, 0 is left and bottom
    vec2 pivot{0.5f};                      // as parts of its own
    vec2 size{0};                          // beyond what the anchors span

    /// What the layout adds to position and size. Only layout writes them.
    vec2 laidOutAt{0}, laidOutSize{0};

    Placement Placed() const;
    /// The same for who comes from above and knows the parent's already.
    Placement PlacedIn(const Placement& parent) const;

    // ---- in the world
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
    vec3 ToWorld(vec3 point) const; // of its own space
    vec3 ToLocal(vec3 point) const; // of the world
    void LookAt(vec3 point, vec3 up = {0, 1, 0});

    // ---- below the parent
    /// From the parent's pivot. Without rectangles it is `position`.
    vec3 LocalPosition() const;
    void SetLocalPosition(vec3 position);
    quat Rotation() const { return FromAngles(angles); }
    void SetRotation(const quat& rotation) { angles = ToAngles(rotation); }
    /// Turns about one of its own axes.
    void Turn(vec3 axis, float degrees);

    // ---- its rectangle
    /// From the anchors, with the place that a row or grid gives it.
    vec2 AnchoredPosition() const { return vec2(position) + laidOutAt; }
    void SetAnchoredPosition(vec2 at) { position = vec3(at - laidOutAt, position.z); }
    /// In its own space: the pivot is (0, 0).
    Rect rect() const { return Placed().rect(); }
    /// From the lower left anchor to the lower left corner, and from the upper right anchor to the upper right one.
    vec2 OffsetMin() const;
    vec2 OffsetMax() const;
    void SetOffsetMin(vec2 offset);
    void SetOffsetMax(vec2 offset);
    /// Makes it so large along one axis (0 or 1), whatever its anchors are.
    void SetSize(int axis, float size);
    /// Lower left, upper left, upper right, lower right.
    std::array<vec3, 4> WorldCorners() const;

    BOOST_DESCRIBE_CLASS(Transform, (), (position, angles, scale, anchorMin, anchorMax, pivot, size), (), ())

protected:
    Transform() = default;
    Transform* _parent = nullptr;

private:
    vec2 AnchorPoint(const Placement& parent) const; // from the parent's pivot
    Placement ParentPlaced() const { return _parent ? _parent->Placed() : Placement(); }
    quat ParentRotation() const { return _parent ? _parent->WorldRotation() : quat(1, 0, 0, 0); }
};

} // namespace Engine
