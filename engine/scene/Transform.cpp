#include "engine/scene/Transform.h"
#include <glm/gtc/quaternion.hpp>

namespace Engine {

vec2 Transform::AnchorPoint(const Placement& parent) const {
    return (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot) * parent.size;
}

Placement Transform::PlacementIn(const Placement& parent) const {
    const vec3 at = position + vec3(AnchorPoint(parent) + layoutPosition, 0);
    const glm::mat3 rotation = angles == vec3(0) ? glm::mat3(1) : glm::mat3_cast(Rotation());
    const auto& to = parent.toWorld;
    const auto axis = [&](int i) { return to * vec4(rotation[i] * scale[i], 0); };
    return {mat4(axis(0), axis(1), axis(2), to * vec4(at, 1)), pivot,
            (anchorMax - anchorMin) * parent.size + size + layoutSize};
}

Placement Transform::WorldPlacement() const { return PlacementIn(ParentPlacement()); }

vec3 Transform::WorldPosition() const { return WorldPlacement().toWorld[3]; }

void Transform::SetWorldPosition(vec3 to) {
    const auto parent = ParentPlacement();
    SetLocalPosition(glm::inverse(parent.toWorld) * vec4(to, 1));
}

quat Transform::WorldRotation() const { return ParentRotation() * Rotation(); }
void Transform::SetWorldRotation(const quat& rotation) { SetRotation(glm::inverse(ParentRotation()) * rotation); }
vec3 Transform::WorldScale() const { return _parent ? _parent->WorldScale() * scale : scale; }

void Transform::SetWorldPose(const Pose& pose) {
    SetWorldPosition(pose.position);
    SetWorldRotation(pose.rotation);
    scale = _parent ? pose.scale / _parent->WorldScale() : pose.scale;
}

vec3 Transform::Right() const { return WorldRotation() * vec3(1, 0, 0); }
vec3 Transform::Up() const { return WorldRotation() * vec3(0, 1, 0); }
vec3 Transform::Forward() const { return WorldRotation() * vec3(0, 0, 1); }
vec3 Transform::ToWorld(vec3 point) const { return WorldPlacement().toWorld * vec4(point, 1); }
vec3 Transform::ToLocal(vec3 point) const { return glm::inverse(WorldPlacement().toWorld) * vec4(point, 1); }

void Transform::LookAt(vec3 point, vec3 up) { SetWorldRotation(LookRotation(point - WorldPosition(), up)); }

vec3 Transform::LocalPosition() const { return position + vec3(AnchorPoint(ParentPlacement()) + layoutPosition, 0); }
void Transform::SetLocalPosition(vec3 to) { position = to - vec3(AnchorPoint(ParentPlacement()) + layoutPosition, 0); }

void Transform::Rotate(vec3 axis, float degrees) {
    SetRotation(Rotation() * glm::angleAxis(glm::radians(degrees), glm::normalize(axis)));
}

vec2 Transform::OffsetMin() const { return AnchoredPosition() - pivot * size; }
vec2 Transform::OffsetMax() const { return AnchoredPosition() + (1.f - pivot) * size; }

void Transform::SetOffsetMin(vec2 offset) {
    const vec2 grown = OffsetMin() - offset;
    size += grown;
    position -= vec3(grown * (1.f - pivot), 0);
}

void Transform::SetOffsetMax(vec2 offset) {
    const vec2 grown = offset - OffsetMax();
    size += grown;
    position += vec3(grown * pivot, 0);
}

void Transform::SetSize(int axis, float to) {
    size[axis] = to - (anchorMax[axis] - anchorMin[axis]) * ParentPlacement().size[axis] - layoutSize[axis];
}

void Transform::SetInset(Edge edge, float inset, float to) {
    const int axis = edge == Edge::Bottom || edge == Edge::Top;
    const bool isFar = edge == Edge::Right || edge == Edge::Top;
    anchorMin[axis] = anchorMax[axis] = isFar;
    SetSize(axis, to);
    position[axis] = (isFar ? -inset - to : inset) + to * pivot[axis] - layoutPosition[axis];
}

std::array<vec3, 4> Transform::WorldCorners() const {
    const auto placement = WorldPlacement();
    const auto area = placement.rect();
    const auto corner = [&](vec2 at) { return vec3(placement.toWorld * vec4(at, 0, 1)); };
    return {corner(area.min), corner({area.min.x, area.max().y}), corner(area.max()),
            corner({area.max().x, area.min.y})};
}

} // namespace Engine
