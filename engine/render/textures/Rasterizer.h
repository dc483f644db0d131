#pragma once
#include "engine/render/text/Fonts.h"
#include "engine/render/textures/Texture.h"
#include <algorithm>
#include <cmath>
#include <functional>

/// CPU rasterization shared by sprites and texts.
namespace Engine {

inline float SmoothStep(float from, float to, float x) {
    const float t = Clamp01((x - from) / (to - from));
    return t * t * (3 - 2 * t);
}

/// All rasterization uses premultiplied alpha.
inline vec4 Premultiplied(const Color& color) { return vec4(color.r, color.g, color.b, 1) * color.a; }

/// A horizontal band of the bitmap that is being rasterized.
struct Strip {
    int width, top, height;
    std::vector<vec4> pixels;

    vec4& At(int x, int y) { return pixels[(y - top) * width + x]; }
    void Blend(int x, int y, vec4 source) {
        auto& destination = At(x, y);
        destination = source + destination * (1 - source.a);
    }
};

/// Rasterizes a bitmap strip by strip, so that the working set stays in the CPU cache.
Bitmap RasterizeInStrips(int width, int height, const std::function<void(Strip&)>& paint);

/// Rendered glyphs, before their outline and shadow are added.
class GlyphBuffer {
public:
    /// Covers this rectangle of the target bitmap, in pixels.
    GlyphBuffer(int left, int top, int width, int height)
        : _left(left), _top(top), _width(width), _height(height), _pixels(width * height) {}

    /// Draws a text into a box of the target bitmap.
    void Draw(const Fonts::Run& text, float pixels, vec2 center, vec2 size, Color top, Color bottom, float angle = 0,
              bool mirror = false);

    struct Effects {
        Color stroke, shadow;
        float strokeWidth = 0, blur = 0; // without blur the shadow is as sharp as the outline
        vec2 shadowOffset{0};
    };
    /// Computes each pixel's distance to the glyphs, up to `radius`. `smooth` removes the jaggedness of bitmap edges.
    void ComputeDistanceField(float radius, bool smooth);
    /// Blends the shadow, the outline and the glyphs into a strip.
    void Composite(Strip& to, const Effects& effects) const;

private:
    const vec4& At(int x, int y) const { return _pixels[y * _width + x]; }
    float DistanceAt(int x, int y) const;
    int _left, _top, _width, _height;
    std::vector<vec4> _pixels;
    std::vector<float> _distances; // per pixel, to the nearest glyph
};

} // namespace Engine
