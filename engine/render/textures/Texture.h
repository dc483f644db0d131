#pragma once
#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/math/Math.h"
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace Engine {

/// Rows from the bottom, 0xAABBGGRR, premultiplied alpha: the layout that the GPU takes.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(width * height) {}
};

/// The size and variant at which a texture is rasterized.
struct RasterSize {
    vec2 pixels{0};
    float unit = 1;          // pixels per canvas unit, for fixed lengths: outlines, corner radii, font sizes
    int element = -1;        // index into a layer's `tints`; -1: the layer's own colours
    bool standalone = false; // without a border and outside the atlas, so that a shader can sample it directly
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

    /// Rasterizes a sprite once at this size, with mipmaps, instead of at the size at which it is seen.
    vec2 resolution{0};
    bool repeats = false; // tiles outside 0 to 1; otherwise the edge is extended

    int width() const { return _width; }
    int height() const { return _height; }
    /// From the top, 0xAARRGGBB.
    std::span<std::uint32_t> pixels() { return _pixels; }
    std::span<const std::uint32_t> pixels() const { return _pixels; }
    /// Rows count from the bottom.
    Color Pixel(int x, int y) const;
    void SetPixel(int x, int y, const Color& color);
    /// Makes the pixels written since the last call visible.
    void Apply() { ++_version; }

    // ---- for rendering
    /// May be called on any thread.
    virtual Raster Rasterize(const RasterSize& rasterSize) const;
    /// Non-zero for textures that are rasterized once for each version and then stretched.
    vec2 fixedSize() const { return _width > 0 ? vec2(_width, _height) : resolution; }
    int version() const { return _version; }

    BOOST_DESCRIBE_CLASS(Texture, (Asset), (resolution, repeats), (), ())

protected:
    int _width = 0, _height = 0;

private:
    std::uint32_t& At(int x, int y);
    std::vector<std::uint32_t> _pixels; // straight alpha
    int _version = 0;
};

/// A camera's render target. It is cleared to transparent and redrawn in every frame in which the camera is running.
/// Its GPU memory is released with its last holder.
class RenderTexture : public Texture {
public:
    /// Where half floats are not supported, it has 8 bits a channel all the same.
    RenderTexture(int width, int height, bool halfFloat = false) : _halfFloat(halfFloat) { Resize(width, height); }
    bool halfFloat() const { return _halfFloat; }
    /// Discards the contents if the size changes. The smallest size is 1 x 1.
    void Resize(int width, int height);

private:
    bool _halfFloat;
};

} // namespace Engine
