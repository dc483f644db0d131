#pragma once
#include "engine/render/Painter.h"
#include <cstring>

/// What is done to every pixel, two at a time: colours of 8 bits in lanes of 16, with their alpha multiplied in.
namespace Engine {

using Lanes = std::uint16_t __attribute__((ext_vector_type(8))); // blue, green, red and alpha of one, then of the other
using Bytes = std::uint8_t __attribute__((ext_vector_type(8)));

inline Lanes Load(const std::uint32_t* pixels) {
    Bytes bytes;
    std::memcpy(&bytes, pixels, 8);
    return __builtin_convertvector(bytes, Lanes);
}
inline void Store(std::uint32_t* pixels, Lanes lanes) {
    const auto bytes = __builtin_convertvector(lanes, Bytes);
    std::memcpy(pixels, &bytes, 8);
}
inline Lanes AlphasOf(Lanes c) { return __builtin_shufflevector(c, c, 3, 3, 3, 3, 7, 7, 7, 7); }
/// The product of two bytes, as a part of 255.
inline Lanes Part(Lanes product) {
    product += 128;
    return (product + (product >> 8)) >> 8;
}
/// From a to b in 128 steps.
inline Lanes Mix(Lanes a, Lanes b, Lanes share) {
    using Signed = std::int16_t __attribute__((ext_vector_type(8)));
    return a + Lanes(Signed(b - a) * Signed(share) >> 7);
}
inline Lanes Over(Lanes top, Lanes under) { return top + Part(under * (255 - AlphasOf(top))); }

/// Lays pixels over a row; `next` gives two at a time.
template <class F> void Lay(std::uint32_t* to, int count, F next) {
    for (; count >= 2; count -= 2, to += 2) {
        const Lanes top = next();
        std::uint64_t pixels[2];
        std::memcpy(pixels, &top, sizeof top);
        if ((pixels[0] & pixels[1]) >> 48 == 255)
            Store(to, top); // both are opaque
        else if (pixels[0] | pixels[1])
            Store(to, Over(top, Load(to)));
    }
    if (count < 1) return;
    std::uint32_t last[2] = {*to, 0};
    Store(last, Over(next(), Load(last)));
    *to = last[0];
}

/// The colours of a drawing step, made ready for pixels.
class Stain {
public:
    explicit Stain(const Tint& tint) : _covers(tint.overlay.a > 0), _greys(tint.grey > 0) {
        const auto lanes = [](const Color& color, float scale) {
            const auto part = [&](float value) { return std::uint16_t(Clamp01(value) * scale + 0.5f); };
            const std::uint16_t b = part(color.b), g = part(color.g), r = part(color.r), a = part(color.a);
            return Lanes{b, g, r, a, b, g, r, a};
        };
        const auto& [r, g, b, a] = tint.color;
        const float cover = tint.overlay.a;
        _tint = lanes({r * a, g * a, b * a, a}, 255);
        _grey = lanes({tint.grey, tint.grey, tint.grey, 0}, 128);
        _cover = lanes(tint.overlay.WithAlpha(1), 255);
        _covered = lanes({cover, cover, cover, cover}, 128);
        _plain = tint.color == Color() && !_covers && !_greys;
    }
    /// It changes nothing.
    bool plain() const { return _plain; }

    Lanes operator()(Lanes c) const {
        if (_greys) c = Mix(c, Light(c), _grey);
        c = Part(c * _tint);
        return _covers ? Mix(c, Part(_cover * AlphasOf(c)), _covered) : c;
    }

private:
    /// How light the eye sees each pixel.
    static Lanes Light(Lanes c) {
        c *= Lanes{28, 151, 77, 0, 28, 151, 77, 0}; // of 256
        return (c + __builtin_shufflevector(c, c, 1, 2, 0, 3, 5, 6, 4, 7) +
                __builtin_shufflevector(c, c, 2, 0, 1, 3, 6, 4, 5, 7)) >>
               8;
    }
    Lanes _tint, _grey, _cover, _covered;
    bool _covers, _greys, _plain;
};

/// Reads an image between its pixels. Beyond its edges it goes on as it ends.
class Sampler {
public:
    static constexpr int One = 1 << 16; // a pixel; places count from the middle of the first one

    explicit Sampler(const Bitmap& image)
        : _pixels(image.pixels.data()), _width(image.width), _most((image.width - 1) * One - 1),
          _lowest((image.height - 1) * One - 1) {}

    Lanes operator()(glm::ivec2 first, glm::ivec2 second) const {
        first = {std::clamp(first.x, 0, _most), std::clamp(first.y, 0, _lowest)};
        second = {std::clamp(second.x, 0, _most), std::clamp(second.y, 0, _lowest)};
        const Lanes a = Column(first), b = Column(second);
        const std::uint16_t x = Share(first.x), y = Share(second.x);
        return Mix(__builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11),
                   __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15), Lanes{x, x, x, x, y, y, y, y});
    }

private:
    static std::uint16_t Share(int place) { return place >> 9 & 127; }
    /// The pixels to the left and to the right, each on its way to the one below it.
    Lanes Column(glm::ivec2 at) const {
        const auto* pixel = _pixels + (at.y >> 16) * _width + (at.x >> 16);
        return Mix(Load(pixel), Load(pixel + _width), Lanes(Share(at.y)));
    }
    const std::uint32_t* _pixels;
    int _width, _most, _lowest;
};

} // namespace Engine
