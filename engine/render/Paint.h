#pragma once
#include "engine/render/Fonts.h"
#include "engine/render/Texture.h"
#include <algorithm>
#include <cmath>
#include <functional>

/// What sprites and texts are painted with.
namespace Engine {

inline float Smooth(float from, float to, float x) {
    const float t = Clamp01((x - from) / (to - from));
    return t * t * (3 - 2 * t);
}

/// With its alpha multiplied in, as everything is painted.
inline vec4 Solid(const Color& color) { return vec4(color.r, color.g, color.b, 1) * color.a; }

/// Some rows of a picture while it is painted.
struct Strip {
    int width, top, height;
    std::vector<vec4> pixels;

    vec4& At(int x, int y) { return pixels[(y - top) * width + x]; }
    void Blend(int x, int y, vec4 over) {
        auto& under = At(x, y);
        under = over + under * (1 - over.a);
    }
};

/// Paints a picture strip by strip, so that what is painted stays in the processor's cache.
Bitmap Compose(int width, int height, const std::function<void(Strip&)>& paint);

/// Characters on their own, before they get an outline and a shadow.
class Ink {
public:
    /// Takes up a part of the picture, given in its pixels.
    Ink(int left, int top, int width, int height)
        : _left(left), _top(top), _width(width), _height(height), _pixels(width * height) {}

    /// Draws them into a box of the picture.
    void Draw(const std::string& text, Fonts::Face face, float pixels, vec2 center, vec2 size, Color top, Color bottom,
              float angle = 0, bool mirror = false);

    struct Rim {
        Color stroke, shadow;
        float line = 0, blur = 0; // without blur the shadow is as sharp as the outline
        vec2 drop{0};
    };
    /// Measures how far pixels lie from them, as far as an outline and a shadow reach. `even` smooths the small notches
    /// of a bitmap's edge.
    void Measure(float reach, bool even);
    /// Lays them into the picture, with what lies around them.
    void Stamp(Strip& to, const Rim& rim) const;

private:
    const vec4& At(int x, int y) const { return _pixels[y * _width + x]; }
    float Away(int x, int y) const;
    int _left, _top, _width, _height;
    std::vector<vec4> _pixels;
    std::vector<float> _away; // how far each pixel lies outside them
};

} // namespace Engine
