#include "engine/render/Painter.h"
#include "engine/render/textures/TextureCache.h"
#include "engine/stage/Camera.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

using Command = DrawList::Command;

View View::Of(const Camera& camera) {
    const vec2 size = camera.pixelSize();
    const auto& transform = camera.object();
    return {camera.WorldToScreenMatrix(),
            size,
            size.y / 2 / std::tan(glm::radians(camera.lens.fieldOfView) / 2),
            transform.WorldPosition(),
            transform.Right(),
            transform.Up()};
}

static vec3 PerspectiveDivide(const vec4& point) {
    return point.w > 0 ? vec3(point.x / point.w, point.y / point.w, point.w) : vec3(0);
}

vec3 View::Project(vec3 world) const { return PerspectiveDivide(toScreen * vec4(world, 1)); }

/// Limits a raster to twice the screen's size.
static RasterSize LimitToScreen(RasterSize size, vec2 screen) {
    const vec2 maxScale = 2.f * screen / size.pixels;
    if (const float scale = std::min(maxScale.x, maxScale.y); scale < 1)
        size.pixels = glm::round(size.pixels * scale), size.unit *= scale;
    return size;
}

const RasterSize& Painter::ChooseRasterSize(const std::shared_ptr<const Texture>& texture, RasterState& state,
                                            const RasterSize& baseSize, vec2 pixels) {
    if (texture->fixedSize().x > 0) return state.current = {texture->fixedSize()};
    const RasterSize unscaled = LimitToScreen(baseSize, view.size);
    RasterSize best = unscaled;
    // A small change of scale does not justify rasterizing again.
    if (waitForRaster || glm::any(glm::greaterThan(glm::abs(pixels - baseSize.pixels), baseSize.pixels * 0.08f)))
        best = LimitToScreen({glm::round(pixels), baseSize.unit * pixels.y / baseSize.pixels.y, baseSize.element},
                             view.size);

    constexpr int FramesUntilStable = 4;
    if (state.texture.lock() != texture || state.current.element != baseSize.element)
        state = {texture, unscaled, best};
    else if (best != state.pending)
        state.pending = best, state.stableFrames = 0;
    else if (best != state.current && ++state.stableFrames >= FramesUntilStable &&
             _cache.IsReady(_cache.Get(texture, best)))
        state.current = best;
    if (waitForRaster) state.current = best;
    return state.current;
}

void Painter::Draw(const std::shared_ptr<const Texture>& texture, RasterState& state, const RasterSize& baseSize,
                   const mat4& toScreen, const Rect& area, const Tint& tint, const Rect& uvRect) {
    if (!texture || tint.color.a <= 0 || std::min(area.size.x, area.size.y) <= 0 ||
        std::min(uvRect.size.x, uvRect.size.y) <= 0)
        return;
    const auto corner = [&](vec2 point) {
        return PerspectiveDivide(toScreen * vec4(area.min + area.size * (uvRect.min + uvRect.size * point), 0, 1));
    };
    const vec3 a = corner({0, 0}), b = corner({0, 1}), c = corner({1, 1}), d = corner({1, 0});
    const float screenArea = std::abs((c.x - a.x) * (b.y - d.y) - (c.y - a.y) * (b.x - d.x)) / 2;
    if (std::min({a.z, b.z, c.z, d.z}) <= 0 || screenArea < 0.25f) return; // behind the camera, or edge-on
    const vec2 low = glm::min(glm::min(a, b), glm::min(c, d)), high = glm::max(glm::max(a, b), glm::max(c, d));
    if (high.x < 0 || high.y < 0 || low.x > view.size.x || low.y > view.size.y) return;

    const vec2 pixels = vec2(glm::distance(vec2(a), vec2(d)), glm::distance(vec2(a), vec2(b))) / uvRect.size;
    const auto& size = ChooseRasterSize(texture, state, baseSize, pixels);
    drawList.commands.push_back({Command::Image, &_cache.Get(texture, size), {a, b, c, d}, uvRect, tint});
    drawList.commands.back().tint.grey = std::max(tint.grey, grey);
}

void Painter::Draw(std::span<const Vertex> vertices) {
    auto& all = drawList.vertices;
    drawList.commands.push_back({.kind = Command::Triangles, .first = all.size(), .count = vertices.size()});
    all.insert(all.end(), vertices.begin(), vertices.end());
}

void Painter::Clip(const Rect& pixels) {
    vec2 min = glm::round(pixels.min), max = glm::round(pixels.max());
    if (!_clips.empty()) min = glm::max(min, _clips.back().min), max = glm::min(max, _clips.back().max());
    _clips.push_back({min, glm::max(max - min, vec2(0))});
    drawList.commands.push_back({.kind = Command::Clip, .area = _clips.back()});
}

void Painter::Unclip() {
    _clips.pop_back();
    drawList.commands.push_back({.kind = Command::Clip, .area = _clips.empty() ? Rect{{}, view.size} : _clips.back()});
}

void Painter::BeginGroup() {
    _groupStarts.push_back(drawList.commands.size());
    drawList.commands.push_back({.kind = Command::BeginGroup});
}

void Painter::EndGroup(float alpha) {
    auto& commands = drawList.commands;
    const auto begin = commands.begin() + _groupStarts.back();
    _groupStarts.pop_back();
    if (alpha <= 0) {
        commands.erase(begin, commands.end());
    } else if (commands.end() - begin <= 2) { // a single command needs no offscreen layer
        for (auto command = begin; command != commands.end(); ++command) command->tint.color.a *= alpha;
        commands.erase(begin);
    } else {
        commands.push_back({.kind = Command::EndGroup, .tint = {.color = Color().WithAlpha(alpha)}});
    }
}

} // namespace Engine
