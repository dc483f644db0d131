#pragma once
#include "engine/math/Color.h"

namespace Engine {

/// Hue, saturation and value, each from 0 to 1.
struct Hsv {
    float hue = 0, saturation = 0, value = 0;
};

/// A grey has hue 0.
Hsv ToHsv(const Color& color);
/// The result is opaque.
Color FromHsv(const Hsv& color);

/// Decodes an sRGB value. Values above 1 follow the same curve.
float GammaToLinear(float value);

} // namespace Engine
