#pragma once
#include <glm/ext/quaternion_float.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

/// Space: x to the right, y up, z into the picture. A positive turn about y takes z towards x. Angles are degrees.
namespace Engine {

using glm::vec2, glm::vec3, glm::vec4, glm::quat, glm::mat4;

inline float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
/// A blend whose share is held between 0 and 1. `LerpUnclamped` goes on beyond both ends.
float Lerp(float from, float to, float share);
vec2 Lerp(vec2 from, vec2 to, float share);
vec3 Lerp(vec3 from, vec3 to, float share);
float LerpUnclamped(float from, float to, float share);
vec3 LerpUnclamped(vec3 from, vec3 to, float share);
/// Where a value lies between two others, held between 0 and 1; 0 when these are equal.
float InverseLerp(float from, float to, float value);

/// Turns about z, then x, then y.
quat FromAngles(vec3 degrees);
vec3 ToAngles(const quat& rotation); // each from 0 to 360
/// Looks along `forward` with its top towards `up`. No direction: no turn.
quat LookRotation(vec3 forward, vec3 up = {0, 1, 0});
/// All go the shorter way round. `Slerp` keeps its pace, with the share held between 0 and 1.
quat Lerp(const quat& from, const quat& to, float share);
quat LerpUnclamped(const quat& from, const quat& to, float share);
quat Slerp(const quat& from, const quat& to, float share);

/// Moves towards a target like a spring that never swings over, in about `smoothTime` seconds. `velocity` belongs to
/// the caller, who keeps it from one frame to the next.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime);
vec2 SmoothDamp(vec2 current, vec2 target, vec2& velocity, float smoothTime, float maxSpeed, float deltaTime);
vec3 SmoothDamp(vec3 current, vec3 target, vec3& velocity, float smoothTime, float maxSpeed, float deltaTime);

/// Of a rectangle: its lower left corner and its size.
struct Rect {
    vec2 min{0}, size{0};
    vec2 max() const { return min + size; }
    vec2 center() const { return min + size * 0.5f; }
    bool Contains(vec2 point) const;
    bool operator==(const Rect&) const = default;
};

} // namespace Engine
