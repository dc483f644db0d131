#include "engine/render/Texture.h"
#include "common/errors/Errors.h"

namespace Engine {

static std::uint32_t& At(Bitmap& pixels, int x, int y) {
    if (x < 0 || y < 0 || x >= pixels.width || y >= pixels.height)
        throw Common::IndexOutOfRangeException("The texture has no such pixel.");
    return pixels.pixels[(pixels.height - 1 - y) * pixels.width + x];
}

Color Texture::Pixel(int x, int y) const {
    const auto value = At(const_cast<Bitmap&>(_pixels), x, y);
    const auto part = [&](int shift) { return (value >> shift & 255) / 255.f; };
    return {part(16), part(8), part(0), part(24)};
}

void Texture::SetPixel(int x, int y, const Color& color) {
    const auto part = [](float value, int shift) { return std::uint32_t(Clamp01(value) * 255 + 0.5f) << shift; };
    At(_pixels, x, y) = part(color.a, 24) | part(color.r, 16) | part(color.g, 8) | part(color.b, 0);
}

Baked Texture::Bake(const Seen&) const { return {_pixels}; }

} // namespace Engine
