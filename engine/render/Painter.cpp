#include "engine/render/Painter.h"
#include "engine/render/Shader.h"
#include "engine/render/cache/TextureCache.h"
#include "engine/render/text/Text.h"
#include "engine/render/textures/RasterState.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

using Kind = DrawList::Command::Kind;

Painter::Painter(TextureCache& cache, ShaderLibrary& shaders) : _cache(cache), _shaders(shaders) {}

void Painter::Begin(const View& view) {
    _list.Clear();
    _list.view = view;
    _groupStarts.clear();
    state = {.clip = view.rect()};
}

// ---- materials

static constexpr const char* MainTextureName = "_MainTex";

/// The renderer's own value of that name, else the material's, else null.
template <class Map> static auto* FindValue(const Appearance& appearance, Map ShaderValues::* map, const char* name) {
    const auto* found = appearance.values ? (appearance.values->*map).Get(name) : nullptr;
    return found || !appearance.material ? found : (appearance.material->*map).Get(name);
}

static const std::shared_ptr<const Texture>& MainTexture(const Appearance& appearance,
                                                         const std::shared_ptr<const Texture>& fallback) {
    const auto* texture = FindValue(appearance, &ShaderValues::textures, MainTextureName);
    return texture && *texture ? *texture : fallback;
}

/// Calls `f` for each texture besides the main one.
template <class F> static void ForEachMap(const Appearance& appearance, F f) {
    for (const auto* values : {appearance.values, static_cast<const ShaderValues*>(appearance.material)})
        if (values)
            for (const auto& [name, texture] : values->textures)
                if (texture && name != MainTextureName) f(texture);
}

const Shader& Painter::ShaderOf(const Appearance& appearance, bool isMesh) {
    if (appearance.material && !appearance.material->shader.empty())
        return _shaders.LoadOrError(appearance.material->shader);
    if (isMesh) return _shaders.LoadOrError(Shader::DefaultForMeshes);
    if (!appearance.material && (!appearance.values || appearance.values->empty())) {
        if (!_withoutMaterial) _withoutMaterial = &_shaders.LoadOrError(Shader::WithoutMaterial);
        return *_withoutMaterial;
    }
    bool hasMaps = false;
    ForEachMap(appearance, [&](const auto&) { hasMaps = true; });
    return _shaders.LoadOrError(hasMaps ? Shader::DefaultWithTextures : Shader::Default);
}

DrawList::Command& Painter::Add(Kind kind, const Appearance& appearance, const RasterSize& mapSize) {
    const auto& shader = ShaderOf(appearance, kind == Kind::Mesh);
    auto& command = _list.commands.emplace_back(kind, appearance, &shader);
    command.clip = state.clip;
    command.origin = state.origin;
    auto& own = command.appearance;
    if (own.values && own.values->empty()) own.values = nullptr;
    own.color.a *= state.alpha;
    own.grey = std::max(own.grey, state.grey);
    own.ambient &= state.atmosphere, own.fog &= state.atmosphere;
    ForEachMap(own, [&](const auto& texture) {
        if (texture->fixedSize().x <= 0) command.mapSize = mapSize;
        _list.isComplete &= _cache.GetStandalone(texture, mapSize).ready();
    });
    return command;
}

// ---- quads

/// Limits a raster to twice the screen's size.
static RasterSize LimitToScreen(RasterSize size, vec2 screen) {
    const vec2 maxScale = 2.f * screen / size.pixels;
    if (const float scale = std::min(maxScale.x, maxScale.y); scale < 1)
        size.pixels = glm::round(size.pixels * scale), size.unit *= scale;
    return size;
}

RasterSize Painter::ChooseRasterSize(const std::shared_ptr<const Texture>& texture, RasterState* rasterState,
                                     const RasterSize& baseSize, vec2 pixels) {
    const RasterSize unscaled = LimitToScreen(baseSize, view().size);
    if (!rasterState || texture->fixedSize().x > 0) return unscaled;
    const bool scaled = glm::distance(pixels, baseSize.pixels) > 0.2f;
    if (scaled &&
        dynamic_cast<const Text*>(texture.get())) // glyphs are rasterized in proportion; the quad stretches them
        pixels.x = baseSize.pixels.x * pixels.y / baseSize.pixels.y;
    const RasterSize exact{glm::round(pixels), baseSize.unit * pixels.y / baseSize.pixels.y, baseSize.element};
    const RasterSize wanted = scaled ? LimitToScreen(exact, view().size) : unscaled;
    if (exactRasters) return wanted;
    // Only what snaps to pixels is sharper with a raster of exactly its size.
    return rasterState->Choose(_cache, texture, unscaled,
                               state.snapsToPixels ? wanted : _cache.FindNearEnough(*texture, wanted).value_or(wanted));
}

/// The size that suits a quad on the screen, or `unscaled` if it reaches behind the camera. Absent if nothing of it is
/// seen.
static std::optional<vec2> VisibleSize(const View& view, const Rect& clip, const Quad& quad, vec2 unscaled) {
    const vec3 a = view.Project(quad.corner), b = view.Project(quad.At({0, 1}));
    const vec3 c = view.Project(quad.At({1, 1})), d = view.Project(quad.At({1, 0}));
    const vec3 low = glm::min(glm::min(a, b), glm::min(c, d)), high = glm::max(glm::max(a, b), glm::max(c, d));
    if (high.z <= view.nearPlane || (view.farPlane > 0 && low.z > view.farPlane)) return {};
    if (low.z <= 0) return unscaled;
    const float screenArea = std::abs((c.x - a.x) * (b.y - d.y) - (c.y - a.y) * (b.x - d.x)) / 2;
    if (!(screenArea >= 0.25f)) return {};         // edge-on
    const vec2 overhang = vec2(high - low) * 0.1f; // for shadows, and for shaders that move vertices
    if (glm::any(glm::lessThan(vec2(high) + overhang, clip.min)) ||
        glm::any(glm::greaterThan(vec2(low) - overhang, clip.max())))
        return {};
    const vec2 edges(glm::distance(vec2(a), vec2(d)), glm::distance(vec2(a), vec2(b)));
    if (high.z - low.z > high.z * 0.01f) return edges;
    // A sprite's shapes depend on its proportions. So a squashed figure is the picture of a whole one, squashed.
    return unscaled * std::max(edges.x / unscaled.x, edges.y / unscaled.y);
}

void Painter::Draw(const std::shared_ptr<const Texture>& sprite, RasterState* rasterState, RasterSize baseSize,
                   const Quad& quad, const Appearance& appearance, const Rect& part, const Rect& uvRect) {
    const auto& texture = MainTexture(appearance, sprite);
    if (!texture || appearance.color.a * state.alpha <= 0) return;
    if (!(baseSize.pixels.x > 0 && baseSize.pixels.y > 0 && part.size.x > 0 && part.size.y > 0)) return;
    auto pixels = VisibleSize(view(), state.clip, quad, baseSize.pixels);
    if (!pixels) return;

    const vec2 shownFraction = glm::max(glm::abs(uvRect.size), vec2(0.001f));
    baseSize.pixels /= shownFraction, *pixels /= shownFraction;
    if (const auto* element = FindValue(appearance, &ShaderValues::floats, "_Element")) baseSize.element = *element;
    if (const auto* scale = FindValue(appearance, &ShaderValues::floats, "_RasterScale"))
        baseSize.pixels = glm::ceil(baseSize.pixels * *scale), baseSize.unit *= *scale, *pixels *= *scale;
    const auto size = ChooseRasterSize(texture, rasterState, baseSize, *pixels);

    auto& command = Add(Kind::Quad, appearance, size);
    command.texture = &_cache.Get(texture, size);
    command.quad = quad, command.part = part, command.uvRect = uvRect;
    _list.isComplete &= command.texture->ready() && !(rasterState && rasterState->isCoarse());
    command.snapsToPixels = state.snapsToPixels;
}

// ---- triangles

CachedTexture& Painter::MeshTexture(const Appearance& appearance) {
    return _cache.GetStandalone(MainTexture(appearance, _cache.white()));
}

void Painter::Draw(std::span<const TriangleCorner> corners, const Appearance& appearance) {
    if (corners.empty()) return;
    auto& command = Add(Kind::Triangles, appearance);
    command.texture = &MeshTexture(appearance);
    command.first = _list.corners.size(), command.count = corners.size();
    _list.corners.insert(_list.corners.end(), corners.begin(), corners.end());
}

void Painter::Draw(const std::shared_ptr<const Mesh>& mesh, std::size_t first, std::size_t count, const mat4& toWorld,
                   const Appearance& appearance) {
    if (count == 0 || appearance.color.a * state.alpha <= 0) return;
    auto& command = Add(Kind::Mesh, appearance);
    command.texture = &MeshTexture(appearance);
    command.first = first, command.count = count;
    command.instance = _list.meshes.size();
    _list.meshes.push_back({mesh, toWorld});
}

// ---- clips and groups

void Painter::Clip(const Rect& pixels) {
    const vec2 min = glm::round(pixels.min);
    state.clip = Intersection(state.clip, {min, glm::round(pixels.max()) - min});
}

void Painter::BeginGroup() {
    _groupStarts.push_back(_list.commands.size());
    _list.commands.push_back({.kind = Kind::BeginGroup});
}

void Painter::EndGroup(const Appearance& appearance, float widthScale) {
    auto& commands = _list.commands;
    const auto begin = commands.begin() + _groupStarts.back();
    _groupStarts.pop_back();
    const auto contents = commands.end() - begin - 1;
    const float alpha = appearance.color.a * state.alpha;
    const bool hasShader = appearance.material || (appearance.values && !appearance.values->empty());
    const bool onlyFades = !hasShader && !appearance.ambient && appearance.overlay.a <= 0 && widthScale == 1 &&
                           appearance.color.WithAlpha(1) == Color();
    if (alpha <= 0 || contents == 0) {
        commands.erase(begin, commands.end());
    } else if (onlyFades && contents == 1) { // a single command needs no offscreen layer
        commands.back().appearance.color.a *= alpha;
        commands.erase(begin);
    } else {
        constexpr float Margin = 8; // canvas units
        auto& command = Add(Kind::EndGroup, appearance);
        command.margin = hasShader ? std::min(Margin * state.unit, 64.f) + 1 : 1;
        command.widthScale = widthScale;
    }
}

} // namespace Engine
