#pragma once
#include "common/json/Describe.h"
#include "engine/math/Curve.h"
#include <variant>

namespace Engine {

enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    OutQuart,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    OutElastic,
    InBounce,
    OutBounce
};
DESCRIBE_ENUM(Ease, Linear, InQuad, OutQuad, InCubic, OutCubic, InOutCubic, OutQuart, InOutSine, InExpo, OutExpo,
              InOutExpo, InBack, OutBack, OutElastic, InBounce, OutBounce)

/// Used where no ease is given.
constexpr Ease DefaultEase = Ease::OutQuad;

/// Overshoots the end value and oscillates to rest.
struct Elastic {
    float amplitude = 1; // less than 1 counts as 1
    float period = 0;    // in seconds; 0: 0.3 of the duration
};

/// An easing function from 0 to 1: named, elastic or a curve.
class Easing {
public:
    Easing(Ease ease = DefaultEase) : _shape(ease) {}
    Easing(Elastic elastic) : _shape(elastic) {}
    Easing(Curve curve) : _shape(std::move(curve)) {}
    /// `t` is the progress from 0 to 1; `seconds` is the total duration.
    float At(float t, double seconds = 1) const;

private:
    std::variant<Ease, Elastic, Curve> _shape;
};

} // namespace Engine
