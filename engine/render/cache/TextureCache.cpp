/*
 * Keeps a list of rasters for each texture, one for each version and size. `Get` finds or creates
 * a raster, whose pixels come from a job on a worker, and `Upload`, `TryUpload` or `UploadIfIdle`
 * later turns the result into a region of the atlas or a texture of its own. Render textures skip
 * the job and have their region at once. `EndFrame` evicts by age and budget, and resets what the
 * frame has waited and uploaded. Rasters used in the current frame stay, unless their texture was
 * changed or abandoned.
 */
#include "engine/render/cache/TextureCache.h"
#include "common/errors/Log.h"
#include "engine/render/gl/Window.h"
#include <algorithm>
#include <bit>

namespace Engine {

std::size_t CachedTexture::bytes() const {
    // Until the upload, the requested size serves as an estimate. `EvictUnusedSince` adds up the
    // totals anew and so picks up the stored size.
    const vec2 size = region ? layout.stored.size : rasterSize.pixels;
    return std::size_t(size.x) * std::size_t(size.y) * (options.halfFloat ? 8 : 4);
}

TextureCache::TextureCache(const Gl::Context& context, bool uploadsInBackground)
    : _context(context), _uploadThread(uploadsInBackground ? Gl::UploadThread::TryStart(context) : nullptr),
      _atlas(context.maxTextureSize(), _uploadThread.get()) {
    const auto white = std::make_shared<Texture>(1, 1);
    white->SetPixel(0, 0, Color());
    _white = white;
}

/// Whether it is a small texture of pixels, which needs no mipmaps and is no target.
static bool IsSmallBitmap(const Texture& texture) {
    return !texture.pixels().empty() && texture.pixels().size() <= 32 * 32 && texture.resolution.x <= 0;
}

CachedTexture& TextureCache::Get(const std::shared_ptr<const Texture>& texture, RasterSize rasterSize) {
    if (const vec2 fixed = texture->fixedSize(); fixed.x > 0)
        rasterSize = {fixed, 1, texture->width() > 0 ? -1 : rasterSize.element,
                      rasterSize.standalone || !IsSmallBitmap(*texture)};
    rasterSize.standalone |= texture->repeats;
    // The key is a plain address. The entry shares ownership of the texture, so no other texture
    // can get that address while the entry exists.
    auto& entry = _entries[texture.get()];
    if (!entry.texture) entry = {texture, dynamic_cast<const RenderTexture*>(texture.get()) != nullptr};
    auto found = std::ranges::find_if(entry.rasters, [&](const auto& each) {
        // A texture that has changed gets a new raster here, and `EvictUnusedSince` removes the
        // one of the old version.
        return each.first == texture->version() && each.second.rasterSize == rasterSize;
    });
    if (found == entry.rasters.end()) {
        found = entry.rasters.emplace(found, texture->version(), Create(entry, rasterSize));
        ++_rasterCount, _bytes += found->second.bytes();
    }
    found->second.lastUsedFrame = _frame;
    return found->second;
}

CachedTexture& TextureCache::GetStandalone(const std::shared_ptr<const Texture>& texture, RasterSize rasterSize) {
    if (rasterSize.pixels.x <= 0) rasterSize = {vec2(256)};
    rasterSize.standalone = true;
    return Get(texture, rasterSize);
}

/// Magnifying shows sooner than minifying. The largest rasters are floors and walls, which perspective stretches much
/// further anyway.
static bool CanBeStretched(const RasterSize& raster, const RasterSize& to, bool isGrowing) {
    const bool isHuge = to.pixels.x * to.pixels.y > 4 * LargeRasterArea;
    const auto [least, most] = isHuge ? std::pair(0.65f, 1.2f) : std::pair(0.8f, 1.08f);
    // A scale above 1 magnifies. Below the huge sizes, a raster 200 pixels wide serves widths from
    // about 160 to 216, and from about 80 while growing. The unit must stay within the same
    // limits.
    const vec3 scale(to.pixels / raster.pixels, to.unit / raster.unit);
    return std::min({scale.x, scale.y, scale.z}) >= (isGrowing ? 0.4f : least) &&
           std::max({scale.x, scale.y, scale.z}) <= most && raster.element == to.element && !raster.standalone;
}

// The version is not compared, because only a size is returned: calling `Get` with it finds the
// current raster or creates one.
std::optional<RasterSize> TextureCache::FindNearEnough(const Texture& texture, const RasterSize& wanted,
                                                       bool isGrowing) const {
    if (const auto entry = _entries.find(&texture); entry != _entries.end())
        for (const auto& [version, cached] : entry->second.rasters)
            if (CanBeStretched(cached.rasterSize, wanted, isGrowing)) return cached.rasterSize;
    return {};
}

CachedTexture TextureCache::Create(const Entry& entry, const RasterSize& rasterSize) {
    const auto& texture = entry.texture;
    CachedTexture cached{rasterSize, {.repeats = texture->repeats, .mipmaps = texture->resolution.x > 0}};
    if (!entry.isTarget) {
        // The job refers to the texture without owning it. The entry keeps the texture alive, and
        // `EvictUnusedSince` removes no raster whose job is unfinished.
        cached.pending = std::make_shared<RasterJob>([this, &source = *texture, rasterSize, options = cached.options] {
            return Prepare(source, rasterSize, options);
        });
        if (texture->width() > 0)
            cached.pending->Run(); // pixel textures are copied at once, because their owner may go on writing
        else
            _workers.Add(cached.pending, rasterSize.pixels.x * rasterSize.pixels.y);
        return cached;
    }
    // Both sides shrink by the same factor: with a limit of 4096, a target of 8192 x 4096 becomes
    // 4096 x 2048.
    const float shrink = std::min(1.f, _context.maxTextureSize() / std::max(rasterSize.pixels.x, rasterSize.pixels.y));
    const vec2 size = glm::max(glm::floor(rasterSize.pixels * shrink), vec2(1));
    cached.options.halfFloat = static_cast<const RenderTexture&>(*texture).halfFloat() && _context.supportsHalfFloat();
    cached.layout = {.bitmapSize = size, .visible = {vec2(0), size}, .stored = {vec2(0), size}};
    cached.region = std::make_unique<TextureRegion>(Gl::Texture(size, cached.options));
    cached.region->texture().Clear();
    return cached;
}

static bool BelongsInAtlas(const RasterSize& rasterSize, const PreparedRaster& raster) {
    return !rasterSize.standalone && Atlas::Accepts(raster.size());
}

static Gl::Texture CreateTexture(PreparedRaster raster, const RasterSize& rasterSize,
                                 const Gl::Texture::Options& options) {
    // A side that happens to be a power of two would need a shader variant of its own.
    const auto padded = [&](int side) {
        // A side of 256 becomes 257, while 300 stays as it is. Standalone textures keep their
        // exact size.
        return side + (!rasterSize.standalone && side <= 1024 && std::has_single_bit(unsigned(side)));
    };
    Gl::Texture texture({padded(raster.size().x), padded(raster.size().y)}, options);
    std::move(raster).UploadTo(texture, {0, 0});
    return texture;
}

PreparedRaster TextureCache::Prepare(const Texture& texture, const RasterSize& rasterSize,
                                     const Gl::Texture::Options& options) const {
    auto raster = PrepareRaster(texture, rasterSize, _context.maxTextureSize());
    if (!_uploadThread || BelongsInAtlas(rasterSize, raster) || raster.bitmap.pixels.size() <= LargeRasterArea)
        return raster;
    // The layout is copied before the lambda moves the raster away. `get` blocks this worker until
    // the texture exists, so the lambda may capture locals by reference.
    return {.layout = raster.layout,
            .uploaded =
                _uploadThread->Create([&] { return CreateTexture(std::move(raster), rasterSize, options); }).get()};
}

bool TextureCache::Upload(CachedTexture& cached) {
    // The job is taken out first, so its result is used only once. If it throws, the error is
    // logged, the region stays null, and later calls return false at once.
    if (const auto job = std::exchange(cached.pending, nullptr))
        Common::CatchAndLog("an image", [&] {
            auto raster = job->Take();
            cached.layout = raster.layout;
            // A raster that was uploaded in the background arrives without pixels and adds nothing
            // to this frame's share.
            _uploadedBytes += raster.bitmap.pixels.size() * sizeof raster.bitmap.pixels[0];
            if (raster.uploaded) {
                cached.region = std::make_unique<TextureRegion>(std::move(*raster.uploaded));
            } else if (raster.bitmap.pixels.empty()) {
                return;
            } else if (BelongsInAtlas(cached.rasterSize, raster)) {
                cached.region = AllocateInAtlas(raster.size());
                std::move(raster).UploadTo(cached.region->texture(), cached.region->corner());
            } else {
                cached.region = std::make_unique<TextureRegion>(
                    CreateTexture(std::move(raster), cached.rasterSize, cached.options));
            }
        });
    return cached.region != nullptr;
}

bool TextureCache::TryUpload(CachedTexture& cached) {
    if (!waitLimit) return Upload(cached);
    if (!cached.ready() && _waited < *waitLimit) {
        const auto begin = std::chrono::steady_clock::now();
        // A running job cannot be interrupted, so this thread only takes on those that fit into the limit.
        constexpr float PixelsPerNanosecond = 128 * 128 / 8e6f;
        // The assumed speed is 16384 pixels in 8 ms, so with a limit of 4 ms this thread runs jobs
        // of up to 8192 pixels.
        if (cached.rasterSize.pixels.x * cached.rasterSize.pixels.y <= waitLimit->count() * PixelsPerNanosecond)
            cached.pending->Run();
        cached.pending->WaitFor(*waitLimit - _waited);
        _waited += std::chrono::steady_clock::now() - begin;
    }
    return cached.ready() && Upload(cached);
}

bool TextureCache::UploadIfIdle(CachedTexture& cached) {
    constexpr std::size_t BusyBytes = 2 << 20;
    // Only earlier uploads are compared with the limit, so a single raster may go beyond it.
    if (cached.ready() && _uploadedBytes < BusyBytes) Upload(cached);
    // Also true after a failed upload, so the region may still be null.
    return !cached.pending;
}

Gl::Texture& TextureCache::TargetOf(const std::shared_ptr<const RenderTexture>& texture) {
    // The requested size can be empty because a render texture has a fixed one. `Create` has
    // already made its region, so no upload is needed.
    return Get(texture, {}).region->texture();
}

// ---- eviction

std::unique_ptr<TextureRegion> TextureCache::AllocateInAtlas(glm::ivec2 size) {
    _atlas.budget = budget / 3;
    auto region = _atlas.TryAllocate(size);
    while (!region && !_atlas.CanGrow() && EvictOldestFromAtlas()) region = _atlas.TryAllocate(size);
    return region ? std::move(region) : _atlas.AllocateOnNewPage(size);
}

bool TextureCache::EvictOldestFromAtlas() {
    const auto isInAtlas = [](const CachedTexture& cached) { return cached.region && cached.region->isInAtlas(); };
    // In frame 10, rasters used in frame 9 or 10 stay. If the oldest others were used in frame 5,
    // just those of frame 5 go. This also protects the references that `Get` has returned in this
    // frame.
    const int inUse = _frame - 1; // this frame may not have asked for them yet
    int oldest = inUse;
    for (const auto& [texture, entry] : _entries)
        for (const auto& [version, cached] : entry.rasters)
            if (isInAtlas(cached)) oldest = std::min(oldest, cached.lastUsedFrame);
    if (oldest == inUse) return false;
    const auto isOldest = [&](const auto& each) {
        return isInAtlas(each.second) && each.second.lastUsedFrame == oldest;
    };
    // This may leave an entry without rasters, which `EvictUnusedSince` erases later.
    for (auto& [texture, entry] : _entries) entry.rasters.remove_if(isOldest);
    return true;
}

int TextureCache::EvictUnusedSince(int frame) {
    int oldest = _frame;
    _rasterCount = _bytes = 0;
    for (auto it = _entries.begin(); it != _entries.end();) {
        auto& [texture, isTarget, rasters] = it->second;
        // Only the entry itself still holds the texture, so nobody can ask for it again.
        const bool abandoned = texture.use_count() == 1;
        rasters.remove_if([&](const auto& each) {
            const auto& [version, cached] = each;
            const bool obsolete = abandoned || version != texture->version();
            // Age does not evict targets, because what was drawn into them cannot be rasterized
            // again. An unfinished job still reads the texture, so its raster has to wait for a
            // later call.
            const bool evicts = (obsolete || (!isTarget && cached.lastUsedFrame <= frame)) && cached.ready();
            // Its worker may hold the job a moment longer, and has no context in which to delete a texture.
            if (evicts && cached.pending) Common::CatchAndLog("an image", [&] { cached.pending->Take(); });
            return evicts;
        });
        for (const auto& [version, cached] : rasters) {
            ++_rasterCount, _bytes += cached.bytes();
            // Only uses after `frame` count, so the result is always later than `frame` and the
            // loop in `EndFrame` advances. Without such a raster it is the current frame, which
            // ends that loop.
            if (!isTarget && cached.lastUsedFrame > frame) oldest = std::min(oldest, cached.lastUsedFrame);
        }
        it = rasters.empty() ? _entries.erase(it) : std::next(it);
    }
    return oldest;
}

void TextureCache::EndFrame(bool isShown) {
    constexpr int MaxAge = 1800, Interval = 16; // frames
    // Only frames that are drawn in real time, which have a wait limit, save on going through all rasters.
    if (_bytes > budget || _frame % Interval == 0 || !waitLimit)
        for (int oldest = EvictUnusedSince(_frame - MaxAge); _bytes > budget && oldest < _frame;)
            oldest = EvictUnusedSince(oldest);
    _frame += isShown;
    _waited = {}, _uploadedBytes = 0;
}

} // namespace Engine
