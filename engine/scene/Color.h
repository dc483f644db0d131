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
    /// "#RGB", "#RRGGBB" or "#RRGGBBAA", also without "#". False: it is none of them, and `to` is as it was.
    static bool FromHex(std::string_view text, Color& to);
};

/// The share is held between 0 and 1.
Color Lerp(const Color& from, const Color& to, float share);

} // namespace Engine
