/*
 * Keeps only rectangles; those with the same y form a shelf, and each carries its height.
 * `Allocate` looks for a gap on an existing shelf, then for room for a new one, and inserts where
 * the order by y, then x is kept. `Free` just erases, so a shelf goes with its last rectangle.
 */
#include "engine/render/cache/ShelfPacker.h"
#include <algorithm>

namespace Engine {

std::optional<glm::ivec2> ShelfPacker::Allocate(glm::ivec2 size) {
    if (size.x > _size.x || size.y > _size.y) return {};
    using Iterator = std::vector<Rectangle>::iterator;
    const auto insert = [&](Iterator before, int x, int y, int shelfHeight) {
        _rectangles.insert(before, {y, x, size.x, shelfHeight});
        return glm::ivec2(x, y);
    };

    // A gap on a shelf that is not much too high.
    for (auto it = _rectangles.begin(); it != _rectangles.end();) {
        const int y = it->y, height = it->shelfHeight;
        // For a height of 20, shelves from 20 to 38 will do.
        const bool fits = height >= size.y && height <= size.y * 3 / 2 + 8;
        int x = 0;
        for (; it != _rectangles.end() && it->y == y; x = it->x + it->width, ++it)
            if (fits && it->x - x >= size.x) return insert(it, x, y, height);
        // Here `it` is already at the next shelf, so inserting before it appends to this one.
        if (fits && _size.x - x >= size.x) return insert(it, x, y, height);
    }

    // A new shelf between or above the others.
    const int height = std::min(size.y + size.y / 8, _size.y);
    int y = 0;
    for (auto it = _rectangles.begin(); it != _rectangles.end(); y = it->y + it->shelfHeight, ++it)
        if (it->y - y >= height) return insert(it, 0, y, height);
    // Below the upper edge the spare eighth may be cut, as long as the rectangle itself fits.
    if (_size.y - y >= size.y) return insert(_rectangles.end(), 0, y, std::min(height, _size.y - y));
    return {};
}

void ShelfPacker::Free(glm::ivec2 corner) {
    std::erase_if(_rectangles, [&](const Rectangle& each) { return each.x == corner.x && each.y == corner.y; });
}

} // namespace Engine
