#include "engine/ui/Canvas.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/ui/Graphic.h"

namespace Engine {

Ref<Camera> Canvas::SeenBy() const {
    if (mode == Mode::Overlay) return {};
    return camera ? camera : Camera::Main();
}

void Canvas::Fill() {
    if (mode == Mode::Scene) return;
    const auto eye = SeenBy();
    const vec2 screen = eye ? eye->pixels() : Screen::Get().size();
    const vec2 fits = screen / reference;
    const float pixels = std::pow(fits.x, 1 - match) * std::pow(fits.y, match); // to a unit
    auto& rect = object();
    rect.size = screen / pixels;
    if (!eye) return rect.SetWorldPose({vec3(rect.pivot * screen, 0), quat(1, 0, 0, 0), vec3(pixels)});
    constexpr float Distance = 10; // from the camera
    const auto corner = eye->ScreenToWorld({0, 0, Distance}), up = eye->ScreenToWorld({0, screen.y, Distance});
    rect.SetWorldPose({eye->ScreenToWorld(vec3(rect.pivot * screen, Distance)), eye->object().WorldRotation(),
                       vec3(glm::distance(corner, up) / rect.size.y)});
}

static View ViewOf(const Ref<Camera>& camera) {
    return camera ? View::Of(*camera) : View{.size = Screen::Get().size()};
}

/// From the pivot, as a view shows it.
static vec2 PointUnder(vec2 pixel, const Placement& at, const View& view) {
    const mat4 toScreen = view.toScreen * at.toWorld;
    const auto flat = [](const vec4& column) { return vec3(column.x, column.y, column.w); };
    const vec3 point =
        glm::inverse(glm::mat3(flat(toScreen[0]), flat(toScreen[1]), flat(toScreen[3]))) * vec3(pixel, 1);
    return vec2(point) / point.z;
}

vec2 PointUnder(vec2 pixel, const Transform& rect, const Ref<Camera>& camera) {
    return PointUnder(pixel, rect.Placed(), ViewOf(camera));
}

// ---- what lies where

struct CanvasList {
    std::vector<Canvas*> fromTop; // kept for its memory
};

std::span<Canvas* const> CanvasesFromTop() {
    auto& world = World::Get();
    auto& all = world.Part<CanvasList>().fromTop;
    all.clear();
    world.root().Visit([&](SceneObject& object) {
        if (!object.active()) return false;
        bool found = false;
        object.VisitComponents([&](Component& component) {
            if (auto* canvas = dynamic_cast<Canvas*>(&component)) {
                found = true;
                if (canvas->running()) all.push_back(canvas);
            }
        });
        return !found;
    });
    const auto height = [](const Canvas* canvas) {
        return std::pair(canvas->mode == Canvas::Mode::Overlay, canvas->order);
    };
    std::ranges::reverse(all);
    std::ranges::stable_sort(all, std::greater(), height);
    return all;
}

static SceneObject* Under(SceneObject& object, const Placement& at, const View& view, vec2 pixel) {
    const bool inside = at.rect().Contains(PointUnder(pixel, at, view));
    bool takes = false, hidden = false;
    object.VisitComponents([&](Component& component) {
        if (const auto* graphic = dynamic_cast<Graphic*>(&component))
            takes |= graphic->running() && graphic->takesPointer;
        if (dynamic_cast<Mask*>(&component)) hidden |= component.running() && !inside;
        if (dynamic_cast<Canvas*>(&component)) hidden |= !component.running();
    });
    if (hidden) return nullptr;
    SceneObject* found = inside && takes ? &object : nullptr;
    for (auto& child : object.children())
        if (child.active())
            if (auto* above = Under(child, child.PlacedIn(at), view, pixel)) found = above;
    return found;
}

Ref<SceneObject> Canvas::Under(vec2 pixel) const {
    auto* found = Engine::Under(object(), object().Placed(), ViewOf(SeenBy()), pixel);
    return found ? Ref<SceneObject>(*found) : Ref<SceneObject>();
}

// ---- drawing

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
