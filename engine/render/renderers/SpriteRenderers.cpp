#include "engine/render/renderers/SpriteRenderers.h"
#include <glm/exponential.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace Engine {

/// Maps world-unit offsets from a point to the screen, facing the camera.
static mat4 BillboardMatrix(const View& view, vec3 point) {
    const vec3 projected = view.Project(point);
    if (projected.z <= 0) return mat4(0);
    return glm::scale(glm::translate(mat4(1), vec3(vec2(projected), 0)), vec3(view.scale / projected.z));
}

/// Rounds a raster size to logarithmic steps, so that a moving camera does not cause rasterizing in every frame.
static RasterSize QuantizedRasterSize(vec2 pixels, float unit) {
    constexpr float Steps = 14; // per doubling
    return {glm::round(glm::exp2(glm::round(glm::log2(glm::max(pixels, vec2(1))) * Steps) / Steps)), unit};
}

Renderer::Bounds Billboard::bounds() const {
    const auto scale = object().WorldScale();
    return {object().ToWorld({0, size.y / 2, 0}), {size.x * scale.x, size.y * scale.y, size.x * scale.x}};
}

void Billboard::DrawShadow(Painter& painter) {
    static const auto shadowSprite = [] {
        auto sprite = std::make_shared<Sprite>();
        sprite->layers = {{.shape = Layer::Shape::Glow, .top = {0.05f, 0.05f, 0.15f, 0.7f}}};
        return sprite;
    }();
    if (shadow <= 0 || !sprite) return;
    const auto parent = object().parent();
    const vec3 base = object().WorldPosition();
    const vec3 ground(base.x, parent ? parent->WorldPosition().y : 0, base.z);
    const auto toScreen = BillboardMatrix(painter.view, ground);
    const vec2 area = vec2(1.3f, 0.36f) * size.x * shadow;
    // The shadow fades as the sprite rises.
    const float opacity = ambientColor().a / (1 + std::max(0.f, base.y - ground.y) / size.y * 2);
    painter.Draw(shadowSprite, _shadowState, QuantizedRasterSize(area * toScreen[0][0], painter.unit), toScreen,
                 {-area / 2.f, area}, {.color = Color().WithAlpha(opacity)});
}

void Billboard::Draw(Painter& painter) {
    if (!sprite) return;
    const auto toWorld = object().WorldPlacement().toWorld;
    const vec3 base = toWorld[3], right = toWorld[0], up = toWorld[1];
    auto toScreen = BillboardMatrix(painter.view, base);
    const RasterSize baseSize = QuantizedRasterSize(size * toScreen[0][0], painter.unit);
    const float roll = std::atan2(-glm::dot(up, painter.view.right), glm::dot(up, painter.view.up));
    const float flip = glm::dot(right, painter.view.right) < -0.1f ? -1 : 1;
    toScreen = glm::rotate(toScreen, roll, vec3(0, 0, 1));
    toScreen = glm::scale(toScreen, {glm::length(right) * flip, glm::length(up), 1});

    Tint tint{.color = ambientColor(), .overlay = FogAt(painter.view.Project(base).z)};
    if (overlayColor.a > 0)
        tint.overlay = Lerp(tint.overlay, overlayColor.WithAlpha(1), overlayColor.a)
                           .WithAlpha(std::max(tint.overlay.a, overlayColor.a));
    _binding.Draw(painter, mainMaterial(), sprite, baseSize, toScreen, {{-size.x / 2, 0}, size}, tint);
}

void Floor::Draw(Painter& painter) {
    if (!sprite) return;
    const auto toWorld = object().WorldPlacement().toWorld;
    const auto toScreen = painter.view.toScreen * mat4(toWorld[0], toWorld[2], toWorld[1], toWorld[3]);
    const vec3 projected = painter.view.Project(toWorld[3]);
    if (projected.z <= 0) return;
    const auto edge = [&](float y) { return painter.view.Project(toWorld * vec4(0, 0, y * size.y / 2, 1)); };
    const RasterSize baseSize =
        QuantizedRasterSize({size.x * painter.view.scale / projected.z, edge(1).y - edge(-1).y}, painter.unit);
    const Tint tint{.color = ambientColor(), .overlay = FogAt(projected.z)};
    _binding.Draw(painter, mainMaterial(), sprite, baseSize, toScreen, {size * -0.5f, size}, tint);
}

void Backdrop::Draw(Painter& painter) {
    constexpr float Overscan = 0.06f; // beyond each edge
    constexpr float Distance = 60;    // apparent depth, for the parallax
    const auto& view = painter.view;
    const vec2 screen = view.size, size = screen * (1 + 2 * Overscan);
    const vec3 forward = glm::cross(view.right, view.up);
    const vec4 horizonPoint = view.toScreen * vec4(forward.x, 0, forward.z, 0); // w is 0 when looking straight down
    const float rise = horizonPoint.w > 0 ? horizonPoint.y / horizonPoint.w - horizon * screen.y : 0;
    const vec2 parallax(-view.cameraPosition.x * view.scale / Distance, rise);
    const vec2 corner = glm::clamp(parallax, -Overscan * screen, Overscan * screen) - Overscan * screen;
    _binding.Draw(painter, mainMaterial(), sprite, {size, painter.unit}, mat4(1), {corner, size},
                  {.color = ambientColor()});
}

} // namespace Engine
