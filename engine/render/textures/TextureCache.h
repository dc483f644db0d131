#pragma once
#include "engine/render/textures/Texture.h"
#include <functional>
#include <future>
#include <list>
#include <memory>
#include <unordered_map>

namespace Engine {

/// A texture rasterized at one size.
struct CachedTexture {
    RasterSize rasterSize;
    std::future<Raster> pending; // valid until the result is first needed
    Raster raster;
    int lastUsedFrame = 0;
    /// Without its border.
    vec2 size() const { return vec2(raster.bitmap.width, raster.bitmap.height) - 2.f * raster.border; }
};

/// Caches rasterized textures. A worker starts rasterizing as soon as a size is requested.
class TextureCache {
public:
    /// The reference is valid until the end of the frame.
    CachedTexture& Get(const std::shared_ptr<const Texture>& texture, const RasterSize& rasterSize);
    static bool IsReady(const CachedTexture& cached);
    /// Blocks until the raster is ready. Returns false if rasterizing failed.
    static bool Wait(CachedTexture& cached);
    /// The bitmap that a camera renders into.
    Bitmap& RenderTargetOf(const std::shared_ptr<const Texture>& texture);
    /// Call once a frame: evicts rasters that have not been used for a while.
    void EvictUnused();

private:
    struct Entry {
        std::shared_ptr<const Texture> texture;
        int version = 0;
        std::list<CachedTexture> rasters; // one for each size
    };
    std::unordered_map<const Texture*, Entry> _entries;
    int _frame = 0;
};

} // namespace Engine
