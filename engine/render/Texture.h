#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/Color.h"
#include "engine/scene/Math.h"
#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

/// Rows from the top, 0xAARRGGBB, with alpha multiplied in. There is one pixel more than it has, for they are read in
/// pairs.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;
    Bitmap() = default;
    Bitmap(int width, int height) : width(width), height(height), pixels(width * height + 1) {}
};

/// The place for which an image is drawn.
struct Seen {
    vec2 pixels{0};
    float unit = 1;   // pixels to a unit of lengths that do not grow with the place: outlines, corners, letters
    int element = -1; // which of a layer's `tints` colours it; none: its own colours
    bool operator==(const Seen&) const = default;
};

/// An image drawn for one place, with a border for what reaches out of it: shadows and outlines.
struct Baked {
    Bitmap bitmap;
    int border = 0;
};

/// An image that can be shown at any size. Most are sprites or texts, drawn anew for each size at which they are seen;
/// this one is made of pixels, which code writes.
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
    /// Shows what has been written since the last time.
    void Apply() { ++_version; }

    // ---- for the screen
    /// Draws it for a place, on any thread.
    virtual Baked Bake(const Seen& seen) const;
    /// An image with a size of its own is drawn once for each version, and stretched.
    vec2 ownSize() const { return {_width, _height}; }
    int version() const { return _version; }

    BOOST_DESCRIBE_CLASS(Texture, (Asset), (), (), ())

protected:
    int _width = 0, _height = 0;

private:
    std::uint32_t& At(int x, int y);
    std::vector<std::uint32_t> _pixels; // alpha not multiplied in
    int _version = 0;
};

/// What a camera sees. It is drawn anew in every frame in which the camera is active.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height) { _width = width, _height = height; }
    Baked Bake(const Seen&) const override { return {Bitmap(_width, _height)}; }
};

} // namespace Engine
