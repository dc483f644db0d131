#pragma once
#include "engine/render/textures/Texture.h"

namespace Engine {

/// Where an image lies in its bitmap, and what the bitmap holds.
struct RasterLayout {
    vec2 bitmapSize{0};
    float border = 0;    // in pixels, around the image's rectangle
    Rect visible;        // the pixels that are not transparent
    bool opaque = false; // within the rectangle
    /// Of the rectangle.
    vec2 size() const { return bitmapSize - 2 * border; }
};

/// A raster that is ready to be uploaded.
struct PreparedRaster {
    Bitmap bitmap;
    RasterLayout layout;
    std::vector<Bitmap> mipmaps; // from half the size down to one pixel; only for a texture with a `resolution`
};

/// Rasterizes a texture, and scales the result down if it exceeds `maxSize`. May be called on any thread.
PreparedRaster PrepareRaster(const Texture& texture, const RasterSize& rasterSize, int maxSize);

} // namespace Engine
