#include "engine/render/textures/TextureCache.h"
#include "common/errors/Log.h"
#include <algorithm>

namespace Engine {

CachedTexture& TextureCache::Get(const std::shared_ptr<const Texture>& texture, const RasterSize& rasterSize) {
    auto& entry = _entries[texture.get()];
    entry.texture = texture;
    if (std::exchange(entry.version, texture->version()) != texture->version()) entry.rasters.clear();
    auto found = std::ranges::find(entry.rasters, rasterSize, &CachedTexture::rasterSize);
    if (found == entry.rasters.end()) {
        // Pixel textures are copied on this thread, because the caller may keep writing to them.
        const auto policy = texture->fixedSize().x > 0 ? std::launch::deferred : std::launch::async;
        auto pending = std::async(policy, [texture, rasterSize] { return texture->Rasterize(rasterSize); });
        found = entry.rasters.insert(found, CachedTexture{rasterSize, std::move(pending)});
    }
    found->lastUsedFrame = _frame;
    return *found;
}

bool TextureCache::IsReady(const CachedTexture& cached) {
    return !cached.pending.valid() || cached.pending.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

bool TextureCache::Wait(CachedTexture& cached) {
    if (cached.pending.valid()) Common::CatchAndLog("an image", [&] { cached.raster = cached.pending.get(); });
    return cached.raster.bitmap.width > 0;
}

Bitmap& TextureCache::RenderTargetOf(const std::shared_ptr<const Texture>& texture) {
    auto& cached = Get(texture, {texture->fixedSize()});
    Wait(cached);
    return cached.raster.bitmap;
}

void TextureCache::EvictUnused() {
    constexpr int Interval = 64, MaxAge = 1800; // frames
    if (++_frame % Interval) return;
    for (auto it = _entries.begin(); it != _entries.end();) {
        auto& [texture, version, rasters] = it->second;
        const int maxAge = texture.use_count() == 1 ? 1 : MaxAge; // only the cache still holds it
        std::erase_if(rasters, [&](const auto& each) { return IsReady(each) && _frame - each.lastUsedFrame > maxAge; });
        it = rasters.empty() ? _entries.erase(it) : std::next(it);
    }
}

} // namespace Engine
