#include "engine/render/textures/Texture.h"
#include "common/errors/Errors.h"

namespace Engine {

std::uint32_t& Texture::At(int x, int y) {
    if (x < 0 || y < 0 || x >= _width || y >= _height || _pixels.empty())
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
    Raster raster{Bitmap(_width, _height)};
    auto out = raster.bitmap.pixels.begin();
    for (int y = _height - 1; y >= 0; --y)
        for (const auto value : std::span(_pixels).subspan(y * _width, _width)) {
            const auto alpha = value >> 24;
            const auto channel = [&](int shift) { return ((value >> shift & 255) * alpha + 127) / 255; };
            *out++ = alpha << 24 | channel(0) << 16 | channel(8) << 8 | channel(16);
        }
    return raster;
}

void RenderTexture::Resize(int width, int height) {
    width = std::max(width, 1), height = std::max(height, 1);
    if (width == _width && height == _height) return;
    _width = width, _height = height;
    Apply();
}

} // namespace Engine
