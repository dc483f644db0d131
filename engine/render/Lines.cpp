#include "engine/render/Lines.h"
#include "engine/frame/World.h"
#include <glm/geometric.hpp>

namespace Engine {

void DrawLine(Painter& painter, std::span<const LinePoint> points) {
    struct Cut { // across the line at one of its points
        vec2 at, side;
        float half;
        Color color;
    };
    static thread_local std::vector<Cut> cuts;
    static thread_local std::vector<Corner> corners;
    cuts.clear(), corners.clear();
    for (const auto& point : points) {
        const vec3 at = painter.view.Project(point.at);
        if (at.z <= 0) return; // it passes the camera
        const float half = point.width * painter.view.scale / at.z / 2;
        if (cuts.empty() || glm::distance(cuts.back().at, vec2(at)) > 0.5f)
            cuts.push_back({vec2(at), vec2(0), half, point.color});
    }
    if (cuts.size() < 2) return;
    for (std::size_t i = 0; i < cuts.size(); ++i) {
        const vec2 before = i > 0 ? glm::normalize(cuts[i].at - cuts[i - 1].at) : vec2(0);
        const vec2 after = i + 1 < cuts.size() ? glm::normalize(cuts[i + 1].at - cuts[i].at) : vec2(0);
        const vec2 way = glm::length(before + after) > 0.1f ? glm::normalize(before + after) : after + before * 0.99f;
        // Longer in a bend, so that the line keeps its width.
        const float stretch = 1 / std::max(0.4f, glm::dot(way, i > 0 ? before : after));
        cuts[i].side = vec2(-way.y, way.x) * stretch;
    }
    // The edges fade over one pixel.
    const auto corner = [](const Cut& cut, int rim) {
        const float away = (cut.half + (std::abs(rim) == 2 ? 0.5f : -0.5f)) * (rim < 0 ? -1.f : 1.f);
        return Corner{cut.at + cut.side * away, std::abs(rim) == 2 ? cut.color.WithAlpha(0) : cut.color};
    };
    for (std::size_t i = 1; i < cuts.size(); ++i)
        for (const auto& [from, to] : {std::pair(-2, -1), std::pair(-1, 1), std::pair(1, 2)}) {
            const auto a = corner(cuts[i - 1], from), b = corner(cuts[i - 1], to);
            const auto c = corner(cuts[i], from), d = corner(cuts[i], to);
            corners.insert(corners.end(), {a, b, c, b, d, c});
        }
    painter.Draw(corners);
}

void LineRenderer::Draw(Painter& painter) {
    if (points.empty()) return;
    const auto toWorld = object().Placed().toWorld;
    const auto haze = Haze(painter.view.Project(toWorld[3]).z);
    const auto seen = color.WithAlpha(color.a * light().a);
    _drawn.clear();
    for (const auto& point : points)
        _drawn.push_back({toWorld * vec4(point, 1), width, Lerp(seen, haze.WithAlpha(seen.a), haze.a)});
    if (closed) _drawn.push_back(_drawn.front());
    DrawLine(painter, _drawn);
}

void TrailRenderer::LateUpdated() {
    const double now = World::Get().time;
    std::erase_if(_way, [&](const auto& place) { return now - place.time > seconds; });
    _way.push_back({object().WorldPosition(), now});
}

void TrailRenderer::Draw(Painter& painter) {
    _drawn.clear();
    for (const auto& [at, time] : _way) {
        const float age = float(World::Get().time - time) / seconds;
        _drawn.push_back({at, width * (1 - age), Lerp(color, end, age)});
    }
    DrawLine(painter, _drawn);
}

} // namespace Engine
