#include "engine/math/Curve.h"
#include <algorithm>

namespace Engine {

/// The tangent at a key: zero at local extrema, and limited so that the curve never overshoots.
static float SlopeAt(const std::vector<vec2>& keys, std::size_t i) {
    const auto between = [&](std::size_t left) {
        const vec2 delta = keys[left + 1] - keys[left];
        return delta.x > 0 ? delta.y / delta.x : 0;
    };
    if (i == 0) return between(0);
    if (i + 1 == keys.size()) return between(i - 1);
    const float before = between(i - 1), after = between(i);
    return before * after > 0 ? 2 * before * after / (before + after) : 0;
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    const auto next = std::ranges::upper_bound(keys, time, {}, &vec2::x);
    if (next == keys.begin()) return keys.front().y;
    if (next == keys.end()) return keys.back().y;
    const auto right = std::size_t(next - keys.begin()), left = right - 1;
    const vec2 from = keys[left], delta = keys[right] - from;
    const float t = (time - from.x) / delta.x, rest = 1 - t;
    return from.y + delta.y * t * t * (3 - 2 * t) +
           delta.x * t * rest * (rest * SlopeAt(keys, left) - t * SlopeAt(keys, right));
}

Color ColorGradient::At(float position) const {
    if (keys.empty()) return {};
    const auto next = std::ranges::upper_bound(keys, position, {}, &Key::at);
    if (next == keys.begin()) return keys.front().color;
    if (next == keys.end()) return keys.back().color;
    const auto& from = next[-1];
    return Lerp(from.color, next->color, (position - from.at) / (next->at - from.at));
}

} // namespace Engine
