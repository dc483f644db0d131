#pragma once
#include "engine/render/gl/Texture.h"
#include "engine/render/cache/ShelfPacker.h"

namespace Engine {

/// GPU memory for one image: a part of an atlas page, or a texture of its own. It is released with this object.
class TextureRegion {
public:
    /// A texture of its own.
    TextureRegion(glm::ivec2 size, const Gl::Texture::Options& options);
    ~TextureRegion();
    TextureRegion(const TextureRegion&) = delete;

    struct Page {
        Gl::Texture texture;
        ShelfPacker packer;
    };
    TextureRegion(std::shared_ptr<Page> page, glm::ivec2 corner) : _page(std::move(page)), _corner(corner) {}

    Gl::Texture& texture() const { return _page->texture; }
    glm::ivec2 corner() const { return _corner; }

private:
    std::shared_ptr<Page> _page;
    glm::ivec2 _corner{0};
};

/// Shared pages for small images, so that they can be drawn in one call. A page is released with its last image.
class Atlas {
public:
    static constexpr int PageSize = 2048; // the least that OpenGL ES 3 supports
    static bool Accepts(glm::ivec2 size) { return size.x <= PageSize / 2 && size.y <= PageSize / 4; }
    /// The size must be accepted.
    std::unique_ptr<TextureRegion> Allocate(glm::ivec2 size);
    /// Creates pages ahead of need and keeps them, because a new page can take a driver longer than a frame.
    void Reserve(int count);

private:
    std::vector<std::shared_ptr<TextureRegion::Page>> _reserved;
    std::vector<std::weak_ptr<TextureRegion::Page>> _pages;
};

} // namespace Engine
