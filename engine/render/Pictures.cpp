#include "engine/render/Pictures.h"
#include "common/errors/Log.h"
#include <algorithm>

namespace Engine {

Picture& Pictures::For(const std::shared_ptr<const Texture>& texture, const Seen& seen) {
    auto& known = _known[texture.get()];
    known.texture = texture;
    if (std::exchange(known.version, texture->version()) != texture->version()) known.pictures.clear();
    auto found = std::ranges::find(known.pictures, seen, &Picture::seen);
    if (found == known.pictures.end()) {
        // Pixels are copied here: code may go on writing them.
        const auto where = texture->ownSize().x > 0 ? std::launch::deferred : std::launch::async;
        auto baking = std::async(where, [texture, seen] { return texture->Bake(seen); });
        found = known.pictures.insert(found, Picture{seen, std::move(baking)});
    }
    found->lastUsed = _frame;
    return *found;
}

bool Pictures::Ready(const Picture& picture) {
    return !picture.baking.valid() || picture.baking.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

bool Pictures::Finish(Picture& picture) {
    if (picture.baking.valid()) Common::Guard("an image", [&] { picture.baked = picture.baking.get(); });
    return picture.baked.bitmap.width > 0;
}

Bitmap& Pictures::LayerOf(const std::shared_ptr<const Texture>& texture) {
    auto& picture = For(texture, {texture->ownSize()});
    Finish(picture);
    return picture.baked.bitmap;
}

void Pictures::Sweep() {
    constexpr int Often = 64, Long = 1800; // frames
    if (++_frame % Often) return;
    for (auto it = _known.begin(); it != _known.end();) {
        auto& [texture, version, pictures] = it->second;
        const int keep = texture.use_count() == 1 ? 1 : Long; // a text that nobody shows any more
        std::erase_if(pictures, [&](const auto& each) { return Ready(each) && _frame - each.lastUsed > keep; });
        it = pictures.empty() ? _known.erase(it) : std::next(it);
    }
}

} // namespace Engine
