#pragma once
#include "engine/render/gl/Texture.h"
#include "engine/render/textures/Texture.h"
#include <optional>

namespace Engine {

/// Where an image lies in its bitmap, and what the bitmap holds.
struct RasterLayout {
    vec2 bitmapSize{0};
    float border = 0;          // in pixels, around the image's rectangle
    Rect visible;              // the pixels that are not transparent
    bool opaque = false;       // within the rectangle
    Rect core;                 // a large rectangle of opaque pixels; may be empty
    std::optional<Color> fill; // if all pixels of the rectangle have one colour, and the border none
    Rect stored;               // the pixels that are kept; those around them are transparent
    /// Of the rectangle.
    vec2 size() const { return bitmapSize - 2 * border; }
};

/// A raster that is ready to be uploaded.
struct PreparedRaster {
    Bitmap bitmap; // the stored part
    RasterLayout layout;
    std::vector<Bitmap> mipmaps;         // from half the size down to one pixel; only for a texture with a `resolution`
    std::optional<Gl::Texture> uploaded; // in place of the bitmaps, once it has a texture of its own

    glm::ivec2 size() const { return layout.stored.size; }
    /// Moves the bitmaps into a texture.
    void UploadTo(Gl::Texture& texture, glm::ivec2 corner) &&;
};

/// Rasterizes a texture, and scales the result down if it exceeds `maxSize`. May be called on any thread.
PreparedRaster PrepareRaster(const Texture& texture, const RasterSize& rasterSize, int maxSize);

} // namespace Engine
