#pragma once
#include "engine/render/cache/ShelfPacker.h"
#include "engine/render/gl/UploadThread.h"

namespace Engine {

/// GPU memory for one image: a part of an atlas page, or a texture of its own. It is released with this object.
class TextureRegion {
public:
    /// A texture of its own.
    explicit TextureRegion(Gl::Texture texture);
    ~TextureRegion();
    TextureRegion(const TextureRegion&) = delete;

    struct Page {
        Gl::Texture texture;
        ShelfPacker packer;
    };
    TextureRegion(std::shared_ptr<Page> page, glm::ivec2 corner) : _page(std::move(page)), _corner(corner) {}

    Gl::Texture& texture() const { return _page->texture; }
    glm::ivec2 corner() const { return _corner; }
    bool isInAtlas() const { return !_page->packer.empty(); }

private:
    std::shared_ptr<Page> _page;
    glm::ivec2 _corner{0};
};

/// Shared pages for small images, so that they can be drawn in one call. Pages of the full size are kept when they
/// are empty, because a driver may hold a deleted one in memory long after its successor was created.
class Atlas {
public:
    /// With an upload thread, the next page is created there when the last one is filling up.
    Atlas(int maxTextureSize, Gl::UploadThread* uploadThread);

    /// A larger image costs more to draw than a call of its own does.
    static bool Accepts(glm::ivec2 size) { return size.x <= 1024 && size.y <= 512 && size.x * size.y <= 400 * 400; }
    /// Null if no page has room.
    std::unique_ptr<TextureRegion> TryAllocate(glm::ivec2 size);
    /// The size must be accepted. A page beyond the budget is small.
    std::unique_ptr<TextureRegion> AllocateOnNewPage(glm::ivec2 size);
    /// Whether another page of the full size fits into the budget.
    bool CanGrow() const;
    std::size_t budget = 0; // in bytes; two pages are allowed in any case

private:
    void OrderNextPage();

    glm::ivec2 _pageSize;
    Gl::UploadThread* _uploadThread;
    std::future<Gl::Texture> _nextPage;
    std::vector<std::shared_ptr<TextureRegion::Page>> _pages;
};

} // namespace Engine
