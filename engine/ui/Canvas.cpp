#include "engine/ui/Canvas.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void Canvas::Fill() {
    const vec2 screen = Screen::Get().size();
    const vec2 fits = screen / reference;
    const float unit = std::pow(fits.x, 1 - match) * std::pow(fits.y, match);
    auto& rect = object();
    rect.size = screen / unit;
    rect.SetWorldPose({vec3(rect.pivot * screen, 0), quat(1, 0, 0, 0), vec3(unit)});
}

/// The rectangle of the screen around an object's own.
static Rect OnScreen(const Painter& painter, const Placement& at) {
    const auto rect = at.rect();
    vec2 min = painter.view.size, max(0);
    for (const vec2 corner : {rect.min, rect.max(), vec2(rect.min.x, rect.max().y), vec2(rect.max().x, rect.min.y)}) {
        const vec2 point = painter.view.Project(at.toWorld * vec4(corner, 0, 1));
        min = glm::min(min, point), max = glm::max(max, point);
    }
    return {min, glm::max(max - min, vec2(0))};
}

static void Draw(Painter& painter, const SceneObject& object, const Placement& at) {
    if (object.alpha <= 0) return;
    if (object.alpha < 1) painter.BeginGroup();
    bool masked = false;
    object.VisitComponents([&](Component& component) {
        if (!component.running()) return;
        if (auto* graphic = dynamic_cast<Graphic*>(&component)) graphic->Draw(painter, at);
        masked |= dynamic_cast<Mask*>(&component) != nullptr;
    });
    if (masked) painter.Clip(OnScreen(painter, at));
    for (auto& child : object.children())
        if (child.active()) Draw(painter, child, child.PlacedIn(at));
    if (masked) painter.Unclip();
    if (object.alpha < 1) painter.EndGroup(object.alpha);
}

void Canvas::Draw(Painter& painter) {
    const auto at = object().Placed();
    painter.unit = glm::length(vec3(at.toWorld[0]));
    Engine::Draw(painter, object(), at);
}

} // namespace Engine
