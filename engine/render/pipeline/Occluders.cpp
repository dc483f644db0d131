/*
 * Cuts the area that later opaque rectangles hide out of a quad, trading a few more rectangles for
 * fewer overdrawn pixels.
 */
#include "engine/render/pipeline/Occluders.h"
#include "engine/render/View.h"
#include <glm/vector_relational.hpp>
#include <ranges>

namespace Engine {

static float AreaOf(const Rect& rect) { return std::max(rect.size.x, 0.f) * std::max(rect.size.y, 0.f); }

void Occluders::Add(std::size_t command, int group, const Rect& pixels) {
    if (AreaOf(pixels) >= 4 * MinArea) _occluders.push_back({command, group, pixels});
}

/// Adds up to four rectangles that cover `rect` without `hole`, which lies within it.
static void AddDifference(std::vector<Rect>& parts, const Rect& rect, const Rect& hole) {
    const auto add = [&](vec2 min, vec2 max) {
        if (glm::all(glm::greaterThan(max - min, vec2(0.01f)))) parts.push_back({min, max - min});
    };
    // Two full-width strips and, between them, the pieces beside the hole, so no parts overlap.
    // Where the hole touches an edge, the strip is thinner than 0.01 and is dropped.
    add(rect.min, {rect.max().x, hole.min.y});
    add({rect.min.x, hole.min.y}, {hole.min.x, hole.max().y});
    add({hole.max().x, hole.min.y}, {rect.max().x, hole.max().y});
    add({rect.min.x, hole.max().y}, rect.max());
}

const std::vector<Rect>& Occluders::VisibleParts(std::size_t command, int group, const Rect& pixels) {
    _parts.assign(1, pixels);
    for (const auto& occluder : _occluders | std::views::reverse) {
        // The occluders are in command order, so from here on none lies above the command.
        if (occluder.command <= command) break;
        if (occluder.group != group || AreaOf(Intersection(pixels, occluder.pixels)) <= 0) continue;
        _remaining.clear();
        for (const auto& part : _parts) {
            const Rect hidden = Intersection(part, occluder.pixels);
            // The limit is half of the part or MinArea, whichever is less: 512 pixels for a part
            // of 32 x 32, 4096 for one of 200 x 200.
            if (AreaOf(hidden) >= std::min(MinArea, AreaOf(part) / 2))
                AddDifference(_remaining, part, hidden);
            else
                _remaining.push_back(part);
        }
        std::swap(_parts, _remaining);
    }
    return _parts;
}

} // namespace Engine
