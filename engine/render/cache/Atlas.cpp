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

bool Atlas::CanGrow() const {
    const std::size_t pages =
        std::ranges::count(_pages, _pageSize, [](const auto& page) { return page->texture.size(); });
    return pages < 2 || (pages + 1) * _pageSize.x * _pageSize.y * 4 <= budget;
}

void Atlas::OrderNextPage() {
    if (_uploadThread && !_nextPage.valid() && CanGrow())
        _nextPage = _uploadThread->Create([size = _pageSize] { return CreatePageTexture(size); });
}

std::unique_ptr<TextureRegion> Atlas::TryAllocate(glm::ivec2 size) {
    std::erase_if(_pages,
                  [this](const auto& page) { return page->packer.empty() && page->texture.size() != _pageSize; });
    for (const auto& page : _pages) {
        if (const auto corner = page->packer.Allocate(size)) {
            if (page == _pages.back() && corner->y + size.y > _pageSize.y * 2 / 3) OrderNextPage();
            return std::make_unique<TextureRegion>(page, *corner);
        }
    }
    return nullptr;
}

std::unique_ptr<TextureRegion> Atlas::AllocateOnNewPage(glm::ivec2 size) {
    constexpr glm::ivec2 SmallPageSize(1024);
    const auto page =
        PageOf(_nextPage.valid() ? _nextPage.get() : CreatePageTexture(CanGrow() ? _pageSize : SmallPageSize));
    _pages.push_back(page);
    return std::make_unique<TextureRegion>(page, page->packer.Allocate(size).value());
}

} // namespace Engine
