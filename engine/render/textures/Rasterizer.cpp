#include "engine/render/textures/Rasterizer.h"
#include <SDL2/SDL_surface.h>
#include <array>
#include <glm/geometric.hpp>

namespace Engine {

// ---- conversion to 8 bits

/// Dithers, to avoid banding in soft gradients.
static void Store(const Strip& from, Bitmap& to) {
    unsigned noise = from.top + 1;
    for (int y = 0; y < from.height; ++y) {
        auto* out = &to.pixels[(to.height - 1 - from.top - y) * to.width];
        for (const auto& p : std::span(from.pixels).subspan(y * from.width, from.width)) {
            noise = noise * 1664525 + 1013904223;
            const float dither = (noise >> 8) / float(1 << 24);
            const auto alpha = std::uint32_t(Clamp01(p.a) * 255 + 0.5f);
            const auto byte = [&](float value) { return std::min(std::uint32_t(value * 254.99f + dither), alpha); };
            *out++ = alpha << 24 | byte(p.b) << 16 | byte(p.g) << 8 | byte(p.r);
        }
    }
}

Bitmap RasterizeInStrips(int width, int height, const std::function<void(Strip&)>& paint) {
    Bitmap result(width, height);
    const int rows = std::clamp(8192 / std::max(width, 1), 4, 64);
    Strip strip{width, 0, 0, {}};
    for (; strip.top < height; strip.top += rows) {
        strip.height = std::min(rows, height - strip.top);
        strip.pixels.assign(width * strip.height, vec4(0));
        paint(strip);
        Store(strip, result);
    }
    return result;
}

// ---- glyphs

/// An image with premultiplied alpha that can be sampled with filtering.
class SourceImage {
public:
    explicit SourceImage(const SDL_Surface& image) : _width(image.w), _height(image.h), _pixels(image.w * image.h) {
        for (int y = 0; y < _height; ++y)
            for (int x = 0; x < _width; ++x) {
                const auto* p = static_cast<const Uint8*>(image.pixels) + y * image.pitch + x * 4;
                _pixels[y * _width + x] = vec4(p[0], p[1], p[2], 255) * (p[3] / 65025.f);
            }
    }
    vec2 size() const { return {_width, _height}; }
    const vec4& At(int x, int y) const { return _pixels[y * _width + x]; }

    /// Averages `step` pixels when minifying. When magnifying, it filters bicubically and sharpens the alpha edge.
    vec4 Sample(vec2 at, float step) const {
        constexpr int MaxTaps = 16;
        const float radius = std::min(std::max(step, 2.f), MaxTaps / 2.f);
        const int left = std::ceil(at.x - 0.5f - radius), top = std::ceil(at.y - 0.5f - radius);
        const int count = std::min<int>(2 * radius + 1, MaxTaps);
        // x weights the colours (Catmull-Rom), y the alpha (B-spline).
        const auto weight = [step](float distance) {
            const float t = std::abs(distance);
            if (step > 1) return vec2(std::max(0.f, 1 - t / step));
            if (t < 1) return vec2((1.5f * t - 2.5f) * t * t + 1, (t / 2 - 1) * t * t + 2 / 3.f);
            return t < 2 ? vec2(((-0.5f * t + 2.5f) * t - 4) * t + 2, (2 - t) * (2 - t) * (2 - t) / 6) : vec2(0);
        };
        std::array<vec2, MaxTaps + 1> weightsX, weightsY;
        vec2 sumX(0), sumY(0);
        for (int i = 0; i < count; ++i) {
            sumX += weightsX[i] = weight(left + i + 0.5f - at.x);
            sumY += weightsY[i] = weight(top + i + 0.5f - at.y);
        }
        vec4 sum(0);
        float coverage = 0;
        for (int y = std::max(top, 0); y < std::min(top + count, _height); ++y) {
            vec4 row(0);
            float rowCoverage = 0;
            for (int x = std::max(left, 0); x < std::min(left + count, _width); ++x) {
                row += At(x, y) * weightsX[x - left].x;
                rowCoverage += At(x, y).a * weightsX[x - left].y;
            }
            sum += row * weightsY[y - top].x;
            coverage += rowCoverage * weightsY[y - top].y;
        }
        sum /= sumX.x * sumY.x;
        if (step < 1 && sum.a > 0.01f)
            sum *= Clamp01((coverage / (sumX.y * sumY.y) - 0.5f) * (0.3f + 0.7f / step) + 0.5f) / sum.a;
        sum = glm::clamp(sum, vec4(0), vec4(1));
        return glm::min(sum, vec4(sum.a));
    }

private:
    int _width, _height;
    std::vector<vec4> _pixels;
};

void GlyphBuffer::Draw(const Fonts::Run& text, float pixels, vec2 center, vec2 size, Color top, Color bottom,
                       float angle, bool mirror) {
    if (std::min(size.x, size.y) < 1) return;
    const SourceImage image(*Fonts::Render(text, pixels));
    const float c = std::cos(glm::radians(angle)), s = std::sin(glm::radians(angle));
    const float step = image.size().y / size.y, radius = glm::length(size) / 2 + 1;
    const bool isEmoji = Fonts::IsEmoji(text.face);
    const vec4 upper = isEmoji ? vec4(1) : Premultiplied(top), lower = isEmoji ? vec4(1) : Premultiplied(bottom);
    const bool unscaled = image.size() == size && angle == 0 && !mirror;
    center -= vec2(_left, _top);
    for (int y = std::max(0.f, center.y - radius); y < std::min<float>(_height, center.y + radius); ++y)
        for (int x = std::max(0.f, center.x - radius); x < std::min<float>(_width, center.x + radius); ++x) {
            const vec2 d(x + 0.5f - center.x, y + 0.5f - center.y);
            vec2 p = vec2(d.x * c - d.y * s, d.x * s + d.y * c) / size;
            if (mirror) p.x = -p.x;
            if (std::abs(p.x) > (unscaled ? 0.5f : 0.52f) || std::abs(p.y) > (unscaled ? 0.5f : 0.52f)) continue;
            const vec2 at = (p + 0.5f) * image.size();
            const auto glyph = (unscaled ? image.At(at.x, at.y) : image.Sample(at, step)) *
                               glm::mix(upper, lower, Clamp01(p.y + 0.5f));
            auto& destination = _pixels[y * _width + x];
            destination = glyph + destination * (1 - glyph.a);
        }
}

void GlyphBuffer::ComputeDistanceField(float radius, bool smooth) {
    auto alpha = [&](int x, int y) { return x < 0 || y < 0 || x >= _width || y >= _height ? 0 : At(x, y).a; };
    const int maxDistance = std::ceil(radius) + 3;
    std::vector<float> vertical(_width * _height); // distances within each column
    for (int y = 0; y < _height; ++y)
        for (int x = 0; x < _width; ++x) {
            // The edge lies where alpha is a half, mostly between two pixels.
            const float a = alpha(x, y);
            const float next = std::max({alpha(x - 1, y), alpha(x + 1, y), alpha(x, y - 1), alpha(x, y + 1)});
            vertical[y * _width + x] = a >= 0.5f ? 0 : next >= 0.5f ? (0.5f - a) / (next - a) : maxDistance;
        }
    const int last = _width * (_height - 1);
    for (int i = 0; i < last; ++i) vertical[i + _width] = std::min(vertical[i + _width], vertical[i] + 1);
    for (int i = last - 1; i >= 0; --i) vertical[i] = std::min(vertical[i], vertical[i + _width] + 1);

    _distances.assign(vertical.size(), float(maxDistance * maxDistance));
    for (int y = 0; y < _height; ++y)
        for (int step = -maxDistance; step <= maxDistance; ++step) {
            const int begin = std::max(0, -step), end = _width - std::max(0, step);
            const float* from = &vertical[y * _width];
            float* to = &_distances[y * _width];
            for (int x = begin; x < end; ++x) to[x] = std::min(to[x], from[x + step] * from[x + step] + step * step);
        }
    for (auto& distance : _distances) distance = std::sqrt(distance);
    if (!smooth) return;
    for (const int step : {1, _width}) {
        const auto unsmoothed = _distances;
        for (int i = 2 * step; i < int(unsmoothed.size()) - 2 * step; ++i)
            _distances[i] = (unsmoothed[i - 2 * step] + unsmoothed[i - step] + unsmoothed[i] + unsmoothed[i + step] +
                             unsmoothed[i + 2 * step]) /
                            5;
    }
}

float GlyphBuffer::DistanceAt(int x, int y) const {
    return _distances[std::clamp(y, 0, _height - 1) * _width + std::clamp(x, 0, _width - 1)];
}

void GlyphBuffer::Composite(Strip& to, const Effects& effects) const {
    const vec4 stroke = Premultiplied(effects.stroke), shadow = Premultiplied(effects.shadow);
    const int offsetX = std::lround(effects.shadowOffset.x), offsetY = std::lround(effects.shadowOffset.y);
    const int bottom = std::min(to.top + to.height, _top + _height), right = std::min(to.width, _left + _width);
    for (int y = std::max(to.top, _top); y < bottom; ++y)
        for (int x = std::max(0, _left); x < right; ++x) {
            const int i = x - _left, j = y - _top;
            const auto& glyph = At(i, j);
            if (glyph.a < 0.999f && !_distances.empty()) {
                if (effects.shadow.a > 0) {
                    const float distance = DistanceAt(i - offsetX, j + offsetY) - effects.strokeWidth;
                    const float coverage = effects.blur > 0
                                               ? 1 - SmoothStep(-effects.blur * 0.3f, effects.blur, distance)
                                               : Clamp01(0.5f - distance);
                    if (coverage > 0) to.Blend(x, y, shadow * coverage);
                }
                const float coverage = Clamp01(effects.strokeWidth - DistanceAt(i, j) + 0.5f);
                if (effects.strokeWidth > 0 && coverage > 0) to.Blend(x, y, stroke * coverage);
            }
            if (glyph.a > 0) to.Blend(x, y, glyph);
        }
}

} // namespace Engine
