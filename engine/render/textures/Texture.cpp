#include "engine/render/textures/Texture.h"
#include "common/errors/Errors.h"

namespace Engine {

std::uint32_t& Texture::At(int x, int y) {
    if (x < 0 || y < 0 || x >= _width || y >= _height)
        throw Common::IndexOutOfRangeException("The texture has no such pixel.");
    return _pixels[(_height - 1 - y) * _width + x];
}

Color Texture::Pixel(int x, int y) const {
    const auto value = const_cast<Texture*>(this)->At(x, y);
    const auto channel = [&](int shift) { return (value >> shift & 255) / 255.f; };
    return {channel(16), channel(8), channel(0), channel(24)};
}

void Texture::SetPixel(int x, int y, const Color& color) {
    const auto channel = [](float value, int shift) { return std::uint32_t(Clamp01(value) * 255 + 0.5f) << shift; };
    At(x, y) = channel(color.a, 24) | channel(color.r, 16) | channel(color.g, 8) | channel(color.b, 0);
}

Raster Texture::Rasterize(const RasterSize&) const {
    // At least 2 x 2 pixels, for bilinear filtering.
    Raster raster{Bitmap(std::max(_width, 2), std::max(_height, 2))};
    for (int y = 0; y < raster.bitmap.height; ++y)
        for (int x = 0; x < raster.bitmap.width; ++x) {
            const auto value = _pixels[std::min(y, _height - 1) * _width + std::min(x, _width - 1)];
            const auto alpha = value >> 24;
            const auto channel = [&](int shift) { return ((value >> shift & 255) * alpha + 127) / 255 << shift; };
            raster.bitmap.pixels[y * raster.bitmap.width + x] = alpha << 24 | channel(16) | channel(8) | channel(0);
        }
    return raster;
}

} // namespace Engine
