#pragma once
#include <glm/ext/quaternion_float.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

/// Coordinates: x right, y up, z into the screen. A positive rotation about y takes z towards x. Angles are in degrees.
namespace Engine {

using glm::vec2, glm::vec3, glm::vec4, glm::quat, glm::mat4;

inline float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
/// Linear interpolation with `t` clamped to [0, 1]. `LerpUnclamped` extrapolates.
float Lerp(float from, float to, float t);
vec2 Lerp(vec2 from, vec2 to, float t);
vec3 Lerp(vec3 from, vec3 to, float t);
float LerpUnclamped(float from, float to, float t);
vec3 LerpUnclamped(vec3 from, vec3 to, float t);
/// The `t` at which `Lerp` gives the value, clamped to [0, 1]; 0 if `from` equals `to`.
float InverseLerp(float from, float to, float value);

/// Euler angles: rotates about z, then x, then y.
quat FromAngles(vec3 degrees);
vec3 ToAngles(const quat& rotation); // each from 0 to 360
/// The rotation that faces `forward` with its top towards `up`. Identity if `forward` is zero.
quat LookRotation(vec3 forward, vec3 up = {0, 1, 0});
/// All take the shortest arc. `Slerp` has constant angular speed and clamps `t` to [0, 1].
quat Lerp(const quat& from, const quat& to, float t);
quat LerpUnclamped(const quat& from, const quat& to, float t);
quat Slerp(const quat& from, const quat& to, float t);

/// Moves towards a target like a critically damped spring, in about `smoothTime` seconds. The caller keeps `velocity`
/// between frames.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime);
vec2 SmoothDamp(vec2 current, vec2 target, vec2& velocity, float smoothTime, float maxSpeed, float deltaTime);
vec3 SmoothDamp(vec3 current, vec3 target, vec3& velocity, float smoothTime, float maxSpeed, float deltaTime);

/// An axis-aligned rectangle: lower left corner and size.
struct Rect {
    vec2 min{0}, size{0};
    vec2 max() const { return min + size; }
    vec2 center() const { return min + size * 0.5f; }
    bool Contains(vec2 point) const;
    bool operator==(const Rect&) const = default;
};

} // namespace Engine
