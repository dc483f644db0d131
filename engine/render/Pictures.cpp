#include "engine/render/Pictures.h"
#include "common/errors/Log.h"
#include <SDL2/SDL_render.h>
#include <algorithm>

namespace Engine {

Picture& Pictures::For(const std::shared_ptr<const Texture>& texture, const Seen& seen) {
    auto& known = _known[texture.get()];
    if (!known.texture) known = {texture, texture->version(), {}};
    if (known.version != texture->version()) Drop(known, [](const auto&) { return true; });
    known.version = texture->version();
    auto found = std::ranges::find(known.pictures, seen, &Picture::seen);
    if (found == known.pictures.end()) {
        auto bake = [texture, seen] { return texture->Bake(seen); };
        found = known.pictures.insert(found, Picture{seen, std::async(std::launch::async, std::move(bake))});
    }
    found->lastUsed = _frame;
    return *found;
}

bool Pictures::Ready(const Picture& picture) const {
    return !picture.baking.valid() || picture.baking.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void Pictures::Finish(Picture& picture) {
    if (!picture.baking.valid()) return;
    Common::Guard("an image", [&] {
        const auto [bitmap, border] = picture.baking.get();
        picture.border = border;
        picture.size = vec2(bitmap.width, bitmap.height) - 2.f * border;
        picture.part = _atlas.Take(bitmap.width, bitmap.height, border == 0);
        const SDL_Rect area{picture.part.x, picture.part.y, bitmap.width, bitmap.height};
        SDL_UpdateTexture(picture.part.sheet->texture, &area, bitmap.pixels.data(), bitmap.width * 4);
    });
}

SDL_Texture* Pictures::LayerOf(const std::shared_ptr<const Texture>& texture) {
    auto& picture = For(texture, {texture->ownSize()});
    if (!picture.part.sheet) {
        picture.baking = {};
        picture.size = texture->ownSize();
        picture.part = _atlas.TakeLayer(picture.size.x, picture.size.y);
    }
    return picture.part.sheet->texture;
}

void Pictures::Drop(Known& known, const std::function<bool(const Picture&)>& which) {
    for (auto& picture : known.pictures)
        if (which(picture) && picture.part.sheet) _atlas.GiveBack(picture.part);
    std::erase_if(known.pictures, which);
}

void Pictures::Sweep() {
    constexpr int Often = 64, Long = 1800; // frames
    if (++_frame % Often) return;
    for (auto it = _known.begin(); it != _known.end();) {
        auto& known = it->second;
        const int keep = known.texture.use_count() == 1 ? 1 : Long; // a text that nobody shows any more
        Drop(known, [&](const Picture& picture) { return Ready(picture) && _frame - picture.lastUsed > keep; });
        it = known.pictures.empty() ? _known.erase(it) : std::next(it);
    }
}

} // namespace Engine
