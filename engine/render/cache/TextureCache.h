#pragma once
#include "engine/render/cache/Atlas.h"
#include "engine/render/cache/RasterWorkers.h"
#include <list>
#include <optional>
#include <unordered_map>

namespace Engine {

namespace Gl {
class Context;
}

/// A texture rasterized at one size.
struct CachedTexture {
    RasterSize rasterSize;
    Gl::Texture::Options options;
    std::shared_ptr<RasterJob> pending; // until the result is first needed
    RasterLayout layout;
    std::unique_ptr<TextureRegion> region; // null until then, and if rasterizing failed
    int lastUsedFrame = 0;

    /// Whether it can be uploaded without waiting.
    bool ready() const { return !pending || pending->done(); }
    std::size_t bytes() const;
};

/// Keeps textures on the GPU. A worker starts rasterizing as soon as a size is requested.
class TextureCache {
public:
    /// `uploadsInBackground` keeps the creation of large textures out of the frames, where the driver allows it.
    TextureCache(const Gl::Context& context, bool uploadsInBackground);

    /// The reference is valid until `EndFrame`. Textures of a fixed size ignore the requested one.
    CachedTexture& Get(const std::shared_ptr<const Texture>& texture, RasterSize rasterSize);
    /// For sampling directly in a shader. An empty size stands for the default one.
    CachedTexture& GetStandalone(const std::shared_ptr<const Texture>& texture, RasterSize rasterSize = {});
    /// The size of a raster that the cache has and that looks as good when stretched to `wanted`. While a graphic
    /// grows, that may be a much larger one.
    std::optional<RasterSize> FindNearEnough(const Texture& texture, const RasterSize& wanted,
                                             bool isGrowing = false) const;
    /// Waits for the raster and uploads it, unless that was done. Returns false if rasterizing failed.
    bool Upload(CachedTexture& cached);
    /// Like `Upload`, but also returns false if the raster is not ready when the frame has used up `waitLimit`.
    bool TryUpload(CachedTexture& cached);
    std::optional<std::chrono::nanoseconds> waitLimit; // for all rasters of a frame together
    /// For a raster that can be done without: never waits, and leaves it to a later frame if this one has uploaded
    /// much already. Returns whether it is no longer pending.
    bool UploadIfIdle(CachedTexture& cached);
    /// The GPU image of a render texture. It is smaller if the GPU supports no texture of that size.
    Gl::Texture& TargetOf(const std::shared_ptr<const RenderTexture>& texture);
    const std::shared_ptr<const Texture>& white() const { return _white; }

    /// Evicts what nobody else holds, what has not been drawn for a while, and the oldest rasters above the budget.
    /// While frames are not shown, what moves stands still, and that must not count as its final size.
    void EndFrame(bool isShown = true);
    int frame() const { return _frame; }
    std::size_t budget = 0; // in bytes; what the current frame draws is kept even above it

    std::size_t rasterCount() const { return _rasterCount; } // both may include what is about to be evicted
    std::size_t bytes() const { return _bytes; }
    RasterWorkers::Backlog backlog() const { return _workers.backlog(); }

private:
    struct Entry {
        std::shared_ptr<const Texture> texture;
        bool isTarget = false;
        std::list<std::pair<int, CachedTexture>> rasters; // with the texture's version; one for each size
    };
    CachedTexture Create(const Entry& entry, const RasterSize& rasterSize);
    /// A raster job's work.
    PreparedRaster Prepare(const Texture& texture, const RasterSize& rasterSize,
                           const Gl::Texture::Options& options) const;
    /// Makes room in a full atlas at the cost of its oldest rasters. It overflows only with what is being drawn.
    std::unique_ptr<TextureRegion> AllocateInAtlas(glm::ivec2 size);
    /// Evicts the atlas's least recently drawn rasters. Returns false if all are in use.
    bool EvictOldestFromAtlas();
    /// Returns the last use of the oldest raster that is left and could be evicted.
    int EvictUnusedSince(int frame);

    const Gl::Context& _context;
    std::unique_ptr<Gl::UploadThread> _uploadThread; // may be null
    Atlas _atlas;
    std::unordered_map<const Texture*, Entry> _entries;
    std::shared_ptr<const Texture> _white;
    int _frame = 0;
    std::chrono::nanoseconds _waited{0}; // both in this frame
    std::size_t _uploadedBytes = 0;
    std::size_t _rasterCount = 0, _bytes = 0;
    RasterWorkers _workers; // declared last, so stopped before the textures go
};

} // namespace Engine
