#include "engine/math/ColorSpaces.h"
#include <algorithm>
#include <cmath>

namespace Engine {

Hsv ToHsv(const Color& color) {
    const auto [r, g, b, alpha] = color;
    const float max = std::max({r, g, b}), chroma = max - std::min({r, g, b});
    if (chroma <= 0) return {0, 0, max};
    const float sextant = max == r ? (g - b) / chroma : max == g ? (b - r) / chroma + 2 : (r - g) / chroma + 4;
    return {std::fmod(sextant + 6, 6.f) / 6, chroma / max, max};
}

Color FromHsv(const Hsv& color) {
    const auto channel = [&](float offset) {
        const float sextant = std::fmod(offset + color.hue * 6, 6.f);
        return color.value * (1 - color.saturation * std::clamp(std::min(sextant, 4 - sextant), 0.f, 1.f));
    };
    return {channel(5), channel(3), channel(1)};
}

float GammaToLinear(float value) {
    return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
}

} // namespace Engine
