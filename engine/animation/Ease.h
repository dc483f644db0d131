#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Curve.h"
#include <variant>

namespace Engine {

enum class Ease {
    Linear,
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
    OutBounce
};
DESCRIBE_ENUM(Ease, Linear, OutQuad, InCubic, OutCubic, InOutCubic, OutQuart, InOutSine, InExpo, OutExpo, InOutExpo,
              InBack, OutBack, OutElastic, OutBounce)

/// The ease of everything that names none.
constexpr Ease DefaultEase = Ease::OutQuad;

/// Swings past the end and settles there.
struct Elastic {
    float amplitude = 1; // less than 1 counts as 1
    float period = 0;    // in seconds; 0: 0.3 of the whole time
};

/// How a value gets from 0 to 1: by name, or along a curve.
class Easing {
public:
    Easing(Ease ease = DefaultEase) : _shape(ease) {}
    Easing(Elastic elastic) : _shape(elastic) {}
    Easing(Curve curve) : _shape(std::move(curve)) {}
    /// `t` goes from 0 to 1 in so many seconds.
    float At(float t, double seconds = 1) const;

private:
    std::variant<Ease, Elastic, Curve> _shape;
};

} // namespace Engine
