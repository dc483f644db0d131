#include "engine/render/cache/Atlas.h"
#include <algorithm>

namespace Engine {

static auto PageOf(Gl::Texture texture) {
    const auto size = texture.size();
    return std::make_shared<TextureRegion::Page>(std::move(texture), ShelfPacker(size));
}

TextureRegion::TextureRegion(Gl::Texture texture) : _page(PageOf(std::move(texture))) {}

TextureRegion::~TextureRegion() { _page->packer.Free(_corner); }

static Gl::Texture CreatePageTexture(glm::ivec2 size) {
    Gl::Texture texture(size, {});
    texture.Upload(Bitmap(1, 1), {0, 0}); // drivers may allocate on first use
    return texture;
}

Atlas::Atlas(int maxTextureSize, Gl::UploadThread* uploadThread)
    : _pageSize(std::min(maxTextureSize, 2048)), _uploadThread(uploadThread) {
    OrderNextPage();
}

void Atlas::OrderNextPage() {
    if (_uploadThread && !_nextPage.valid())
        _nextPage = _uploadThread->Create([size = _pageSize] { return CreatePageTexture(size); });
}

std::unique_ptr<TextureRegion> Atlas::Allocate(glm::ivec2 size) {
    std::erase_if(_pages, [](const auto& page) { return page.expired(); });
    for (const auto& each : _pages) {
        auto page = each.lock();
        if (const auto corner = page->packer.Allocate(size)) {
            if (&each == &_pages.back() && corner->y + size.y > _pageSize.y * 2 / 3) OrderNextPage();
            return std::make_unique<TextureRegion>(page, *corner);
        }
    }
    const auto page = PageOf(_nextPage.valid() ? _nextPage.get() : CreatePageTexture(_pageSize));
    _pages.push_back(page);
    return std::make_unique<TextureRegion>(page, page->packer.Allocate(size).value());
}

} // namespace Engine
