#include "engine/render/Paint.h"
#include <SDL2/SDL_surface.h>
#include <array>
#include <glm/geometric.hpp>

namespace Engine {

// ---- from painting to a bitmap

/// With a little noise against stripes in soft gradients.
static void Store(const Strip& from, Bitmap& to) {
    unsigned noise = from.top + 1;
    auto* out = &to.pixels[from.top * to.width];
    for (const auto& p : from.pixels) {
        noise = noise * 1664525 + 1013904223;
        const float dither = (noise >> 8) / float(1 << 24);
        const auto alpha = std::uint32_t(Clamp01(p.a) * 255 + 0.5f);
        const auto byte = [&](float value) { return std::min(std::uint32_t(value * 254.99f + dither), alpha); };
        *out++ = alpha << 24 | byte(p.r) << 16 | byte(p.g) << 8 | byte(p.b);
    }
}

Bitmap Compose(int width, int height, const std::function<void(Strip&)>& paint) {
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

// ---- characters

/// A drawing that can be read between its pixels; colours have their alpha multiplied in.
class Original {
public:
    explicit Original(const SDL_Surface& image) : _width(image.w), _height(image.h), _pixels(image.w * image.h) {
        for (int y = 0; y < _height; ++y)
            for (int x = 0; x < _width; ++x) {
                const auto* p = static_cast<const Uint8*>(image.pixels) + y * image.pitch + x * 4;
                _pixels[y * _width + x] = vec4(p[0], p[1], p[2], 255) * (p[3] / 65025.f);
            }
    }
    vec2 size() const { return {_width, _height}; }
    const vec4& At(int x, int y) const { return _pixels[y * _width + x]; }

    /// The average of `step` pixels around where it shrinks. Where it grows, its outline gets smooth and crisp.
    vec4 Between(vec2 at, float step) const {
        constexpr int Most = 16;
        const float reach = std::min(std::max(step, 2.f), Most / 2.f);
        const int left = std::ceil(at.x - 0.5f - reach), top = std::ceil(at.y - 0.5f - reach);
        const int count = std::min<int>(2 * reach + 1, Most);
        // For colours, which stay sharp, and for alpha, whose edge is rounded first.
        const auto weigh = [step](float away) {
            const float t = std::abs(away);
            if (step > 1) return vec2(std::max(0.f, 1 - t / step));
            if (t < 1) return vec2((1.5f * t - 2.5f) * t * t + 1, (t / 2 - 1) * t * t + 2 / 3.f);
            return t < 2 ? vec2(((-0.5f * t + 2.5f) * t - 4) * t + 2, (2 - t) * (2 - t) * (2 - t) / 6) : vec2(0);
        };
        std::array<vec2, Most + 1> across, down;
        vec2 sumX(0), sumY(0);
        for (int i = 0; i < count; ++i) {
            sumX += across[i] = weigh(left + i + 0.5f - at.x);
            sumY += down[i] = weigh(top + i + 0.5f - at.y);
        }
        vec4 sum(0);
        float cover = 0;
        for (int y = std::max(top, 0); y < std::min(top + count, _height); ++y) {
            vec4 row(0);
            float rowCover = 0;
            for (int x = std::max(left, 0); x < std::min(left + count, _width); ++x) {
                row += At(x, y) * across[x - left].x;
                rowCover += At(x, y).a * across[x - left].y;
            }
            sum += row * down[y - top].x;
            cover += rowCover * down[y - top].y;
        }
        sum /= sumX.x * sumY.x;
        if (step < 1 && sum.a > 0.01f)
            sum *= Clamp01((cover / (sumX.y * sumY.y) - 0.5f) * (0.3f + 0.7f / step) + 0.5f) / sum.a;
        sum = glm::clamp(sum, vec4(0), vec4(1));
        return glm::min(sum, vec4(sum.a));
    }

private:
    int _width, _height;
    std::vector<vec4> _pixels;
};

void Ink::Draw(const std::string& text, Fonts::Face face, float pixels, vec2 center, vec2 size, Color top, Color bottom,
               float angle, bool mirror) {
    if (std::min(size.x, size.y) < 1) return;
    const Original original(*Fonts::Draw(text, face, pixels));
    const float c = std::cos(glm::radians(angle)), s = std::sin(glm::radians(angle));
    const float step = original.size().y / size.y, reach = glm::length(size) / 2 + 1;
    const vec4 upper = face == Fonts::Face::Emoji ? vec4(1) : Solid(top);
    const vec4 lower = face == Fonts::Face::Emoji ? vec4(1) : Solid(bottom);
    const bool copies = original.size() == size && angle == 0 && !mirror;
    center -= vec2(_left, _top);
    for (int y = std::max(0.f, center.y - reach); y < std::min<float>(_height, center.y + reach); ++y)
        for (int x = std::max(0.f, center.x - reach); x < std::min<float>(_width, center.x + reach); ++x) {
            const vec2 d(x + 0.5f - center.x, y + 0.5f - center.y);
            vec2 p = vec2(d.x * c - d.y * s, d.x * s + d.y * c) / size;
            if (mirror) p.x = -p.x;
            if (std::abs(p.x) > (copies ? 0.5f : 0.52f) || std::abs(p.y) > (copies ? 0.5f : 0.52f)) continue;
            const vec2 at = (p + 0.5f) * original.size();
            const auto ink = (copies ? original.At(at.x, at.y) : original.Between(at, step)) *
                             glm::mix(upper, lower, Clamp01(p.y + 0.5f));
            auto& under = _pixels[y * _width + x];
            under = ink + under * (1 - ink.a);
        }
}

void Ink::Measure(float reach, bool even) {
    auto alpha = [&](int x, int y) { return x < 0 || y < 0 || x >= _width || y >= _height ? 0 : At(x, y).a; };
    const int far = std::ceil(reach) + 3;
    std::vector<float> along(_width * _height); // up or down the column
    for (int y = 0; y < _height; ++y)
        for (int x = 0; x < _width; ++x) {
            // The edge lies where alpha is a half, mostly between two pixels.
            const float a = alpha(x, y);
            const float next = std::max({alpha(x - 1, y), alpha(x + 1, y), alpha(x, y - 1), alpha(x, y + 1)});
            along[y * _width + x] = a >= 0.5f ? 0 : next >= 0.5f ? (0.5f - a) / (next - a) : far;
        }
    const int last = _width * (_height - 1);
    for (int i = 0; i < last; ++i) along[i + _width] = std::min(along[i + _width], along[i] + 1);
    for (int i = last - 1; i >= 0; --i) along[i] = std::min(along[i], along[i + _width] + 1);

    _away.assign(along.size(), float(far * far));
    for (int y = 0; y < _height; ++y)
        for (int step = -far; step <= far; ++step) {
            const int begin = std::max(0, -step), end = _width - std::max(0, step);
            const float* from = &along[y * _width];
            float* to = &_away[y * _width];
            for (int x = begin; x < end; ++x) to[x] = std::min(to[x], from[x + step] * from[x + step] + step * step);
        }
    for (auto& away : _away) away = std::sqrt(away);
    if (!even) return;
    for (const int step : {1, _width}) {
        const auto rough = _away;
        for (int i = 2 * step; i < int(rough.size()) - 2 * step; ++i)
            _away[i] = (rough[i - 2 * step] + rough[i - step] + rough[i] + rough[i + step] + rough[i + 2 * step]) / 5;
    }
}

float Ink::Away(int x, int y) const {
    return _away[std::clamp(y, 0, _height - 1) * _width + std::clamp(x, 0, _width - 1)];
}

void Ink::Stamp(Strip& to, const Rim& rim) const {
    const vec4 stroke = Solid(rim.stroke), shadow = Solid(rim.shadow);
    const int dropX = std::lround(rim.drop.x), dropY = std::lround(rim.drop.y);
    const int bottom = std::min(to.top + to.height, _top + _height), right = std::min(to.width, _left + _width);
    for (int y = std::max(to.top, _top); y < bottom; ++y)
        for (int x = std::max(0, _left); x < right; ++x) {
            const int i = x - _left, j = y - _top;
            const auto& ink = At(i, j);
            if (ink.a < 0.999f && !_away.empty()) {
                if (rim.shadow.a > 0) {
                    const float away = Away(i - dropX, j + dropY) - rim.line;
                    const float cover =
                        rim.blur > 0 ? 1 - Smooth(-rim.blur * 0.3f, rim.blur, away) : Clamp01(0.5f - away);
                    if (cover > 0) to.Blend(x, y, shadow * cover);
                }
                const float cover = Clamp01(rim.line - Away(i, j) + 0.5f);
                if (rim.line > 0 && cover > 0) to.Blend(x, y, stroke * cover);
            }
            if (ink.a > 0) to.Blend(x, y, ink);
        }
}

} // namespace Engine
