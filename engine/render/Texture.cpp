#include "engine/render/Texture.h"
#include "common/errors/Errors.h"

namespace Engine {

std::uint32_t& Texture::At(int x, int y) {
    if (x < 0 || y < 0 || x >= _width || y >= _height)
        throw Common::IndexOutOfRangeException("The texture has no such pixel.");
    return _pixels[(_height - 1 - y) * _width + x];
}

Color Texture::Pixel(int x, int y) const {
    const auto value = const_cast<Texture*>(this)->At(x, y);
    const auto part = [&](int shift) { return (value >> shift & 255) / 255.f; };
    return {part(16), part(8), part(0), part(24)};
}

void Texture::SetPixel(int x, int y, const Color& color) {
    const auto part = [](float value, int shift) { return std::uint32_t(Clamp01(value) * 255 + 0.5f) << shift; };
    At(x, y) = part(color.a, 24) | part(color.r, 16) | part(color.g, 8) | part(color.b, 0);
}

Baked Texture::Bake(const Seen&) const {
    // At least two pixels wide and high, for it is read in between.
    Baked baked{Bitmap(std::max(_width, 2), std::max(_height, 2))};
    for (int y = 0; y < baked.bitmap.height; ++y)
        for (int x = 0; x < baked.bitmap.width; ++x) {
            const auto value = _pixels[std::min(y, _height - 1) * _width + std::min(x, _width - 1)];
            const auto alpha = value >> 24;
            const auto part = [&](int shift) { return ((value >> shift & 255) * alpha + 127) / 255 << shift; };
            baked.bitmap.pixels[y * baked.bitmap.width + x] = alpha << 24 | part(16) | part(8) | part(0);
        }
    return baked;
}

} // namespace Engine
