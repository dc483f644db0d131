#pragma once
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include <vector>

namespace Engine {

/// A smooth line through its keys, (time, value) in order of time. Between two keys it never leaves their values;
/// before the first and behind the last it keeps theirs.
struct Curve {
    std::vector<vec2> keys;
    float At(float time) const; // 0 without keys
    bool operator==(const Curve&) const = default;
};

/// Colours at places from 0 to 1, blended in between.
struct ColorGradient {
    struct Key {
        float at = 0;
        Color color;
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;       // in order
    Color At(float place) const; // white without keys
    bool operator==(const ColorGradient&) const = default;
};

} // namespace Engine
