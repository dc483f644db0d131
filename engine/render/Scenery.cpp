#include "engine/render/Scenery.h"
#include <glm/exponential.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace Engine {

/// Takes lengths of the world, counted from a point of it, to the screen without turning them.
static mat4 Facing(const View& view, vec3 point) {
    const vec3 at = view.Project(point);
    if (at.z <= 0) return mat4(0);
    return glm::scale(glm::translate(mat4(1), vec3(vec2(at), 0)), vec3(view.scale / at.z));
}

/// The place for which something in the scene is drawn. In steps, so that a camera on its way does not need a new
/// picture in every frame.
static Seen PlaceFor(vec2 pixels, float unit) {
    constexpr float Steps = 14; // to the double size
    return {glm::round(glm::exp2(glm::round(glm::log2(glm::max(pixels, vec2(1))) * Steps) / Steps)), unit};
}

Renderer::Bounds Billboard::bounds() const {
    const auto scale = object().WorldScale();
    return {object().ToWorld({0, size.y / 2, 0}), {size.x * scale.x, size.y * scale.y, size.x * scale.x}};
}

void Billboard::DrawShadow(Painter& painter) {
    static const auto soft = [] {
        auto sprite = std::make_shared<Sprite>();
        sprite->layers = {{.shape = Layer::Shape::Glow, .top = {0.05f, 0.05f, 0.15f, 0.7f}}};
        return sprite;
    }();
    if (shadow <= 0 || !sprite) return;
    const auto parent = object().parent();
    const vec3 foot = object().WorldPosition();
    const vec3 ground(foot.x, parent ? parent->WorldPosition().y : 0, foot.z);
    const auto toScreen = Facing(painter.view, ground);
    const vec2 area = vec2(1.3f, 0.36f) * size.x * shadow;
    // Far below the figure it is paler.
    const float strength = light().a / (1 + std::max(0.f, foot.y - ground.y) / size.y * 2);
    painter.Draw(soft, _shade, PlaceFor(area * toScreen[0][0], painter.unit), toScreen, {-area / 2.f, area},
                 {.tint = Color().WithAlpha(strength)});
}

void Billboard::Draw(Painter& painter) {
    if (!sprite) return;
    const auto toWorld = object().Placed().toWorld;
    const vec3 foot = toWorld[3], right = toWorld[0], up = toWorld[1];
    auto toScreen = Facing(painter.view, foot);
    const Seen rest = PlaceFor(size * toScreen[0][0], painter.unit);
    const float lean = std::atan2(-glm::dot(up, painter.view.right), glm::dot(up, painter.view.up));
    const float turned = glm::dot(right, painter.view.right) < -0.1f ? -1 : 1;
    toScreen = glm::rotate(toScreen, lean, vec3(0, 0, 1));
    toScreen = glm::scale(toScreen, {glm::length(right) * turned, glm::length(up), 1});

    Dye dye{.tint = light(), .cover = Haze(painter.view.Project(foot).z)};
    if (cover.a > 0) dye.cover = Lerp(dye.cover, cover.WithAlpha(1), cover.a).WithAlpha(std::max(dye.cover.a, cover.a));
    _coating.Draw(painter, look(), sprite, rest, toScreen, {{-size.x / 2, 0}, size}, dye);
}

void Floor::Draw(Painter& painter) {
    if (!sprite) return;
    const auto toWorld = object().Placed().toWorld;
    const auto toScreen = painter.view.toScreen * mat4(toWorld[0], toWorld[2], toWorld[1], toWorld[3]);
    const vec3 at = painter.view.Project(toWorld[3]);
    if (at.z <= 0) return;
    const auto edge = [&](float y) { return painter.view.Project(toWorld * vec4(0, 0, y * size.y / 2, 1)); };
    const Seen rest = PlaceFor({size.x * painter.view.scale / at.z, edge(1).y - edge(-1).y}, painter.unit);
    const Dye dye{.tint = light(), .cover = Haze(at.z)};
    _coating.Draw(painter, look(), sprite, rest, toScreen, {size * -0.5f, size}, dye);
}

void Backdrop::Draw(Painter& painter) {
    constexpr float Spare = 0.06f; // beyond each edge
    constexpr float Distance = 60; // of what it shows
    const auto& view = painter.view;
    const vec2 screen = view.size, size = screen * (1 + 2 * Spare);
    const vec3 ahead = glm::cross(view.right, view.up);
    const vec4 level = view.toScreen * vec4(ahead.x, 0, ahead.z, 0); // none for who looks straight down
    const float rise = level.w > 0 ? level.y / level.w - horizon * screen.y : 0;
    const vec2 aside(-view.eye.x * view.scale / Distance, rise);
    const vec2 corner = glm::clamp(aside, -Spare * screen, Spare * screen) - Spare * screen;
    _coating.Draw(painter, look(), sprite, {size, painter.unit}, mat4(1), {corner, size}, {.tint = light()});
}

} // namespace Engine
