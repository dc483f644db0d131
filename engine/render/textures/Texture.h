#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

/// Rows from the top, 0xAARRGGBB, premultiplied alpha. One extra pixel is allocated, because pixels are read in pairs.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(width * height + 1) {}
};

/// The size and variant at which a texture is rasterized.
struct RasterSize {
    vec2 pixels{0};
    float unit = 1;   // pixels per canvas unit, for fixed lengths: outlines, corner radii, font sizes
    int element = -1; // index into a layer's `tints`; -1: the layer's own colours
    bool operator==(const RasterSize&) const = default;
};

/// A rasterized texture, with a border for shadows and outlines that extend beyond its rectangle.
struct Raster {
    Bitmap bitmap;
    int border = 0;
};

/// An image that can be drawn at any size. Sprites and texts derive from it and are rasterized for each size; the base
/// class holds pixels that are written by code.
class Texture : public Asset {
public:
    Texture() = default;
    Texture(int width, int height) : _width(width), _height(height), _pixels(width * height) {}

    int width() const { return _width; }
    int height() const { return _height; }
    /// From the top, 0xAARRGGBB.
    std::span<std::uint32_t> pixels() { return _pixels; }
    /// Rows count from the bottom.
    Color Pixel(int x, int y) const;
    void SetPixel(int x, int y, const Color& color);
    /// Makes the pixels written since the last call visible.
    void Apply() { ++_version; }

    // ---- for rendering
    /// May be called on any thread.
    virtual Raster Rasterize(const RasterSize& rasterSize) const;
    /// Non-zero for pixel textures, which are rasterized once for each version and then stretched.
    vec2 fixedSize() const { return {_width, _height}; }
    int version() const { return _version; }

    BOOST_DESCRIBE_CLASS(Texture, (Asset), (), (), ())

protected:
    int _width = 0, _height = 0;

private:
    std::uint32_t& At(int x, int y);
    std::vector<std::uint32_t> _pixels; // straight alpha
    int _version = 0;
};

/// A camera's render target. It is redrawn in every frame in which the camera is active.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height) { _width = width, _height = height; }
    Raster Rasterize(const RasterSize&) const override { return {Bitmap(_width, _height)}; }
};

} // namespace Engine
