#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

namespace Engine {

/// Allocates rectangles in an area, side by side on shelves of similar height.
class ShelfPacker {
public:
    explicit ShelfPacker(glm::ivec2 size) : _size(size) {}

    /// Returns the lower left corner, or nothing if there is no room.
    std::optional<glm::ivec2> Allocate(glm::ivec2 size);
    void Free(glm::ivec2 corner);
    bool empty() const { return _rectangles.empty(); }
    /// Frees everything and sets a new size, without releasing memory.
    void Reset(glm::ivec2 size) { _size = size, _rectangles.clear(); }

private:
    struct Rectangle {
        int y, x, width, shelfHeight;
    };
    glm::ivec2 _size;
    std::vector<Rectangle> _rectangles; // sorted by y, then x. A shelf exists for as long as it holds one
};

} // namespace Engine
