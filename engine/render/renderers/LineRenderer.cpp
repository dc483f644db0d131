/*
 * Draws lines as flat strips of triangles that face the view. `DrawLine` projects the points to
 * pixels, builds a cross-section at each and converts the corners back to world space at their
 * depth. Both renderers only prepare points for it: one from its list, the other from the
 * positions that `LateUpdated` samples, which must run in each frame for the trail to age.
 */
#include "engine/render/renderers/LineRenderer.h"
#include "engine/frame/World.h"
#include "engine/render/Painter.h"
#include <glm/geometric.hpp>

namespace Engine {

void DrawLine(Painter& painter, std::span<const LinePoint> points, const Appearance& appearance) {
    struct CrossSection { // one for each point
        vec2 position, normal;
        float halfWidth, depth, length; // the last from the first point
        Color color;
    };
    static thread_local std::vector<CrossSection> sections;
    static thread_local std::vector<TriangleCorner> vertices;
    const auto& view = painter.view();
    sections.clear(), vertices.clear();
    for (const auto& point : points) {
        const vec3 projected = view.Project(point.position);
        // A single such point drops the whole line, before the division by its depth.
        if (projected.z <= 0) return; // behind the camera
        const float halfWidth = point.width * view.scale / projected.z / 2;
        const float step = sections.empty() ? 0 : glm::distance(sections.back().position, vec2(projected));
        const float length = sections.empty() ? 0 : sections.back().length + step;
        // Points within half a pixel of the last kept one are dropped, since normalizing a zero
        // distance would give no direction.
        if (sections.empty() || step > 0.5f)
            sections.push_back({vec2(projected), vec2(0), halfWidth, projected.z, length, point.color});
    }
    if (sections.size() < 2) return;
    for (std::size_t i = 0; i < sections.size(); ++i) {
        const vec2 before = i > 0 ? glm::normalize(sections[i].position - sections[i - 1].position) : vec2(0);
        const vec2 after =
            i + 1 < sections.size() ? glm::normalize(sections[i + 1].position - sections[i].position) : vec2(0);
        const vec2 tangent =
            glm::length(before + after) > 0.1f ? glm::normalize(before + after) : after + before * 0.99f;
        // A miter joint keeps the width constant in bends.
        const float miter = 1 / std::max(0.4f, glm::dot(tangent, i > 0 ? before : after));
        // A right angle gives a miter of 1 / 0.71 = 1.41; the limit of 0.4 caps spikes at 2.5
        // times the width.
        sections[i].normal = vec2(-tangent.y, tangent.x) * miter;
    }
    // The edges fade over one pixel.
    const auto vertex = [&](const CrossSection& section, int band) {
        // A half width of 3 pixels gives opaque edges at 2.5 and transparent ones at 3.5.
        const float offset = (section.halfWidth + (std::abs(band) == 2 ? 0.5f : -0.5f)) * (band < 0 ? -1.f : 1.f);
        return TriangleCorner{view.Unproject(section.position + section.normal * offset, section.depth),
                              {section.length / sections.back().length, band < 0 ? 0 : 1},
                              std::abs(band) == 2 ? section.color.WithAlpha(0) : section.color};
    };
    // Each segment has three quads, fade, body and fade, so 10 sections give 9 * 18 = 162 corners.
    for (std::size_t i = 1; i < sections.size(); ++i)
        for (const auto& [from, to] : {std::pair(-2, -1), std::pair(-1, 1), std::pair(1, 2)}) {
            const auto a = vertex(sections[i - 1], from), b = vertex(sections[i - 1], to);
            const auto c = vertex(sections[i], from), d = vertex(sections[i], to);
            vertices.insert(vertices.end(), {a, b, c, b, d, c});
        }
    painter.Draw(vertices, appearance);
}

void LineRenderer::Draw(Painter& painter, const mat4& toWorld) {
    if (points.empty()) return;
    _linePoints.clear();
    for (const auto& point : points)
        _linePoints.push_back({worldSpace ? point : vec3(toWorld * vec4(point, 1)), width});
    if (closed) _linePoints.push_back(_linePoints.front());
    auto look = appearance();
    look.ambient = false;
    DrawLine(painter, _linePoints, look);
}

void TrailRenderer::LateUpdated() {
    const float seconds = World::Get().deltaTime;
    for (auto& sample : _samples) sample.age += seconds;
    std::erase_if(_samples, [&](const auto& sample) { return sample.age > lifetime; });
    // The oldest sample stays first. While time stands still none are added to a trail that has
    // some, as they would pile up in one place.
    if (seconds > 0 || _samples.empty()) _samples.push_back({object().WorldPosition(), 0});
}

void TrailRenderer::Draw(Painter& painter, const mat4&) {
    _linePoints.clear();
    // `LateUpdated` removes samples older than `lifetime`, so the ratio stays within 0 to 1: at
    // half of it the width is halved and the color midway to `endColor`.
    for (const auto& [position, age] : _samples)
        _linePoints.push_back({position, width * (1 - age / lifetime), Lerp(color, endColor, age / lifetime)});
    DrawLine(painter, _linePoints, {appearance().material, &values});
}

} // namespace Engine
