#pragma once
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include <vector>

namespace Engine {

/// A monotone cubic curve through (time, value) keys sorted by time. It never overshoots between keys and is constant
/// outside them.
struct Curve {
    std::vector<vec2> keys;
    float At(float time) const; // 0 without keys
    bool operator==(const Curve&) const = default;
};

/// Colour stops at positions from 0 to 1, interpolated linearly.
struct ColorGradient {
    struct Key {
        float at = 0;
        Color color;
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;          // in order
    Color At(float position) const; // white without keys
    bool operator==(const ColorGradient&) const = default;
};

} // namespace Engine
