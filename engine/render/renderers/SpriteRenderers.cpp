#include "engine/render/renderers/SpriteRenderers.h"
#include "engine/render/Painter.h"
#include <glm/geometric.hpp>

namespace Engine {

// ---- billboards

Renderer::Bounds Billboard::bounds() const {
    const auto scale = object().WorldScale();
    return {object().ToWorld(vec3((0.5f - pivot) * size, 0)), {size.x * scale.x, size.y * scale.y, size.x * scale.x}};
}

void Billboard::DrawShadow(Painter& painter, const mat4& toWorld) {
    static const std::shared_ptr<const Texture> shadowSprite = [] {
        auto sprite = std::make_shared<Sprite>();
        sprite->layers = {{.shape = Layer::Shape::Glow, .top = {0.05f, 0.05f, 0.15f, 0.7f}}};
        return sprite;
    }();
    if (shadow <= 0 || !sprite) return;
    const auto& view = painter.view();
    const auto parent = object().parent();
    const vec3 base = toWorld[3], ground(base.x, parent ? parent->WorldPosition().y : 0, base.z);
    const vec2 area = vec2(1.3f, 0.36f) * size.x * shadow;
    const vec3 right = view.right * area.x, up = view.up * area.y;
    // The shadow fades as the sprite rises.
    const float opacity = 1 / (1 + std::max(0.f, base.y - ground.y) / size.y * 2);
    painter.Draw(shadowSprite, nullptr, {{256, 72}}, {ground - (right + up) / 2.f, right, up},
                 {.color = Color().WithAlpha(opacity)});
}

/// Keeps the object's position, scale and roll, and turns its xy plane towards the camera.
static mat4 FacingCamera(const View& view, const mat4& toWorld) {
    const vec3 right = toWorld[0], up = toWorld[1];
    const float roll = std::atan2(-glm::dot(up, view.right), glm::dot(up, view.up));
    const float cos = std::cos(roll), sin = std::sin(roll), width = glm::length(right);
    const vec3 rolledRight = view.right * cos + view.up * sin, rolledUp = view.up * cos - view.right * sin;
    const float flip = glm::dot(right, rolledRight) < -0.1f * width ? -1 : 1;
    return {vec4(rolledRight * width * flip, 0), vec4(rolledUp * glm::length(up), 0), vec4(view.forward, 0),
            toWorld[3]};
}

void Billboard::Draw(Painter& painter, const mat4& toWorld) {
    const auto& view = painter.view();
    const float distance = view.Project(toWorld[3]).z;
    if (distance <= 0) return;
    const vec2 pixels = glm::abs(size) * QuantizeScale(view.scale / distance);
    painter.Draw(sprite, &_rasterState, {pixels, painter.state.unit},
                 Quad::Of(facesCamera ? FacingCamera(view, toWorld) : toWorld, {-pivot * size, size}), appearance());
}

// ---- floors and backdrops

Renderer::Bounds Floor::bounds() const {
    const auto toWorld = object().WorldPlacement().toWorld;
    return {toWorld[3], glm::abs(toWorld[0] * size.x) + glm::abs(toWorld[2] * size.y)};
}

void Floor::Draw(Painter& painter, const mat4& toWorld) {
    const auto& view = painter.view();
    const auto quad = Quad::Of(mat4(toWorld[0], toWorld[2], toWorld[1], toWorld[3]), {size * -0.5f, size});
    const vec3 near = view.Project(quad.At({0.5f, 0})), far = view.Project(quad.At({0.5f, 1}));
    vec2 pixels = near.z > 0 && far.z > 0
                      ? vec2(size.x * view.scale * 2 / (near.z + far.z), glm::distance(vec2(near), vec2(far)))
                      : view.size;
    pixels = glm::max(glm::abs(pixels), vec2(1)); // a negative size mirrors the picture
    pixels = glm::round(vec2(QuantizeScale(pixels.x), QuantizeScale(pixels.y)));
    painter.Draw(sprite, &_rasterState, {pixels, painter.state.unit}, quad, appearance());
}

void Backdrop::Draw(Painter& painter, const mat4&) {
    constexpr float Overscan = 0.06f; // beyond each edge
    constexpr float Distance = 60;    // apparent depth, for the parallax
    const auto& view = painter.view();
    const vec2 screen = view.size, size = screen * (1 + 2 * Overscan);
    const vec3 level(view.forward.x, 0, view.forward.z); // zero when looking straight down
    const float ahead = glm::dot(level, view.forward);
    const float rise = ahead > 0 ? (0.5f - horizon) * screen.y + glm::dot(level, view.up) * view.scale / ahead : 0;
    const vec2 parallax(-view.cameraPosition.x * view.scale / Distance, rise);
    const vec2 corner = glm::clamp(parallax, -Overscan * screen, Overscan * screen) - Overscan * screen;

    const float depth = (view.nearPlane + view.farPlane) / 2, unit = depth / view.scale;
    auto look = appearance();
    look.fog = false;
    painter.Draw(sprite, &_rasterState, {size, painter.state.unit},
                 {view.Unproject(corner, depth), view.right * size.x * unit, view.up * size.y * unit}, look);
}

} // namespace Engine
