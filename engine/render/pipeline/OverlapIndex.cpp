/*
 * Finds the topmost batch under a box by a linear search that passes over chunks whose joint
 * bounds miss the box.
 */
#include "engine/render/pipeline/OverlapIndex.h"
#include <ranges>
#include <span>

namespace Engine {

void OverlapIndex::Add(int layer, const PixelBox& box, BatchRank rank) {
    if (_items.size() % ChunkSize == 0) _chunks.emplace_back();
    _chunks.back().Extend(box);
    _items.push_back({layer, box, rank});
}

std::optional<BatchRank> OverlapIndex::Topmost(int layer, const PixelBox& box) const {
    std::optional<BatchRank> topmost;
    for (std::size_t chunk = 0; chunk < _chunks.size(); ++chunk) {
        if (!_chunks[chunk].Overlaps(box)) continue;
        // An empty optional compares less than every rank, so the first hit needs no special case.
        for (const auto& item : std::span(_items).subspan(chunk * ChunkSize) | std::views::take(ChunkSize))
            if (item.layer == layer && item.box.Overlaps(box) && topmost < item.rank) topmost = item.rank;
    }
    return topmost;
}

} // namespace Engine
