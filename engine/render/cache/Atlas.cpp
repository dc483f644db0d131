#include "engine/render/cache/Atlas.h"
#include <algorithm>

namespace Engine {

static auto CreatePage(glm::ivec2 size, const Gl::Texture::Options& options) {
    return std::make_shared<TextureRegion::Page>(Gl::Texture(size, options), ShelfPacker(size));
}

TextureRegion::TextureRegion(glm::ivec2 size, const Gl::Texture::Options& options) : _page(CreatePage(size, options)) {}

TextureRegion::~TextureRegion() { _page->packer.Free(_corner); }

std::unique_ptr<TextureRegion> Atlas::Allocate(glm::ivec2 size) {
    std::erase_if(_pages, [](const auto& page) { return page.expired(); });
    for (const auto& each : _pages) {
        auto page = each.lock();
        if (const auto corner = page->packer.Allocate(size)) return std::make_unique<TextureRegion>(page, *corner);
    }
    const auto page = CreatePage(glm::ivec2(PageSize), {});
    _pages.push_back(page);
    return std::make_unique<TextureRegion>(page, page->packer.Allocate(size).value());
}

void Atlas::Reserve(int count) {
    while (std::ssize(_reserved) < count) {
        const auto& page = _reserved.emplace_back(CreatePage(glm::ivec2(PageSize), {}));
        page->texture.Upload(Bitmap(1, 1), {0, 0}); // drivers may allocate on first use
        _pages.push_back(page);
    }
}

} // namespace Engine
