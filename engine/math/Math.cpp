#include "engine/math/Math.h"
#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>

namespace Engine {

float Lerp(float from, float to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
vec2 Lerp(vec2 from, vec2 to, float t) { return from + (to - from) * Clamp01(t); }
vec3 Lerp(vec3 from, vec3 to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }
float LerpUnclamped(float from, float to, float t) { return from + (to - from) * t; }
vec3 LerpUnclamped(vec3 from, vec3 to, float t) { return from + (to - from) * t; }
float InverseLerp(float from, float to, float value) { return from == to ? 0 : Clamp01((value - from) / (to - from)); }

quat FromAngles(vec3 degrees) {
    const vec3 angles = glm::radians(degrees);
    return glm::angleAxis(angles.y, vec3(0, 1, 0)) * glm::angleAxis(angles.x, vec3(1, 0, 0)) *
           glm::angleAxis(angles.z, vec3(0, 0, 1));
}

vec3 ToAngles(const quat& rotation) {
    const glm::mat3 m = glm::mat3_cast(glm::normalize(rotation)); // Ry * Rx * Rz; m[column][row]
    const float sine = std::clamp(-m[2][1], -1.f, 1.f);
    const bool noGimbalLock = std::abs(sine) < 0.99999f; // otherwise y and z share one axis
    vec3 angles(std::asin(sine), noGimbalLock ? std::atan2(m[2][0], m[2][2]) : std::atan2(-m[0][2], m[0][0]),
                noGimbalLock ? std::atan2(m[0][1], m[1][1]) : 0);
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] += 360;
    return angles;
}

quat LookRotation(vec3 forward, vec3 up) {
    if (glm::dot(forward, forward) < 1e-12f) return quat(1, 0, 0, 0);
    const vec3 z = glm::normalize(forward);
    vec3 x = glm::cross(up, z);
    if (glm::dot(x, x) < 1e-12f) x = glm::cross(std::abs(z.y) < 0.9f ? vec3(0, 1, 0) : vec3(0, 0, -z.y), z);
    x = glm::normalize(x);
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

quat Slerp(const quat& from, const quat& to, float t) { return glm::slerp(from, to, Clamp01(t)); }

quat LerpUnclamped(const quat& from, const quat& to, float t) {
    const float sign = glm::dot(from, to) < 0 ? -1.f : 1.f;
    return glm::normalize(from * (1 - t) + to * (sign * t));
}
quat Lerp(const quat& from, const quat& to, float t) { return LerpUnclamped(from, to, Clamp01(t)); }

/// A polynomial approximation of a critically damped spring.
template <class V>
static V Damp(V current, V target, V& velocity, float smoothTime, float maxSpeed, float deltaTime, auto length) {
    if (deltaTime <= 0) return current;
    smoothTime = std::max(smoothTime, 0.0001f);
    const float omega = 2 / smoothTime, x = omega * deltaTime;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    V delta = current - target;
    if (const float maxDistance = maxSpeed * smoothTime, distance = length(delta); distance > maxDistance)
        delta *= maxDistance / distance;
    const V goal = current - delta, change = (velocity + delta * omega) * deltaTime;
    V result = goal + (delta + change) * decay;
    velocity = (velocity - change * omega) * decay;
    const V remaining = target - current, overshoot = result - target;
    if (glm::dot(remaining, overshoot) > 0) result = target, velocity = V(0);
    return result;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime) {
    return Damp(current, target, velocity, smoothTime, maxSpeed, deltaTime, [](float v) { return std::abs(v); });
}
vec2 SmoothDamp(vec2 current, vec2 target, vec2& velocity, float smoothTime, float maxSpeed, float deltaTime) {
    return Damp(current, target, velocity, smoothTime, maxSpeed, deltaTime, [](vec2 v) { return glm::length(v); });
}
vec3 SmoothDamp(vec3 current, vec3 target, vec3& velocity, float smoothTime, float maxSpeed, float deltaTime) {
    return Damp(current, target, velocity, smoothTime, maxSpeed, deltaTime, [](vec3 v) { return glm::length(v); });
}

bool Rect::Contains(vec2 point) const {
    const vec2 end = max();
    return point.x >= min.x && point.y >= min.y && point.x < end.x && point.y < end.y;
}

} // namespace Engine
