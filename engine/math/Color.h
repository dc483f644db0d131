#pragma once
#include <string>

namespace Engine {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(const Color& by) const { return {r * by.r, g * by.g, b * by.b, a * by.a}; }
    /// RRGGBBAA.
    std::string ToHex() const;
    /// Parses "#RGB", "#RRGGBB" or "#RRGGBBAA"; the "#" is optional. On failure returns false and leaves `to`
    /// unchanged.
    static bool FromHex(std::string_view text, Color& to);
};

/// `t` is clamped to [0, 1].
Color Lerp(const Color& from, const Color& to, float t);

} // namespace Engine
