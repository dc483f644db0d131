#pragma once
#include "engine/math/Math.h"
#include <optional>
#include <vector>

namespace Engine {

/// A bounding box in pixels. By default it is empty.
struct PixelBox {
    vec2 min{1e9f}, max{-1e9f};
    void Extend(const PixelBox& other) { min = glm::min(min, other.min), max = glm::max(max, other.max); }
    bool Overlaps(const PixelBox& other) const {
        return min.x < other.max.x && other.min.x < max.x && min.y < other.max.y && other.min.y < max.y;
    }
};

/// A batch's place in the drawing order of its layer.
struct BatchRank {
    int depth = 0;
    std::size_t batch = 0; // in the order of their creation
    auto operator<=>(const BatchRank&) const = default;
};

/// Where the batches of a draw list draw, for finding the ones that something must not be drawn before.
class OverlapIndex {
public:
    void Clear() { _items.clear(), _chunks.clear(); }
    void Add(int layer, const PixelBox& box, BatchRank rank);
    /// The last batch of the layer that draws within the box.
    std::optional<BatchRank> Topmost(int layer, const PixelBox& box) const;

private:
    struct Item {
        int layer;
        PixelBox box;
        BatchRank rank;
    };
    /// What is added one after another tends to lie together, so a search can skip most chunks of items by their
    /// bounds.
    static constexpr std::size_t ChunkSize = 16;
    std::vector<Item> _items;
    std::vector<PixelBox> _chunks;
};

} // namespace Engine
