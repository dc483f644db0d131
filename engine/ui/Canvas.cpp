#include "engine/ui/Canvas.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/ui/Button.h"
#include <algorithm>
#include <ranges>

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
    const auto height = [](const Canvas* canvas) {
        return std::pair(canvas->mode == Canvas::Mode::Overlay, canvas->order);
    };
    world.root().Visit([&](SceneObject& object) {
        if (!object.active()) return false;
        bool found = false;
        object.VisitComponents([&](Component& component) {
            auto* canvas = dynamic_cast<Canvas*>(&component);
            found |= canvas != nullptr;
            if (canvas && canvas->running()) // of equals, the later one lies on top
                all.insert(std::ranges::lower_bound(all, height(canvas), std::greater(), height), canvas);
        });
        return !found;
    });
    return all;
}

static void FindUnder(SceneObject& object, const Placement& at, const View& view, vec2 pixel,
                      std::vector<Ref<SceneObject>>& found) {
    const bool inside = at.rect().Contains(PointUnder(pixel, at, view));
    bool takes = false, hidden = false;
    object.VisitComponents([&](Component& component) {
        const auto* graphic = dynamic_cast<Graphic*>(&component);
        takes |= graphic && graphic->running() && graphic->takesPointer;
        hidden |= dynamic_cast<Mask*>(&component) && component.running() && !inside;
        hidden |= dynamic_cast<Canvas*>(&component) && !component.running();
    });
    if (hidden) return;
    if (inside && takes) found.emplace_back(object);
    for (auto& child : object.children())
        if (child.active()) FindUnder(child, child.PlacedIn(at), view, pixel, found);
}

std::vector<Ref<SceneObject>> Canvas::Under(vec2 pixel) const {
    std::vector<Ref<SceneObject>> found;
    FindUnder(object(), object().Placed(), ViewOf(SeenBy()), pixel, found);
    std::ranges::reverse(found);
    return found;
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

static void Draw(Painter& painter, const SceneObject& object, Placement at) {
    if (object.alpha <= 0) return;
    bool masked = false, hidden = false;
    float grey = painter.grey;
    object.VisitComponents([&](Component& component) {
        masked |= dynamic_cast<Mask*>(&component) && component.enabled();
        hidden |= dynamic_cast<Canvas*>(&component) && !component.enabled();
        if (const auto* button = dynamic_cast<Button*>(&component)) {
            at = button->Dipped(at);
            if (!button->interactable) grey = 0.8f;
        }
    });
    if (hidden) return;
    std::swap(painter.grey, grey);
    if (object.alpha < 1) painter.BeginGroup();
    object.VisitComponents([&](Component& component) {
        if (auto* graphic = dynamic_cast<Graphic*>(&component); graphic && graphic->enabled())
            graphic->Draw(painter, at);
    });
    if (masked) painter.Clip(OnScreen(painter, at));
    for (auto& child : object.children())
        if (child.active()) Draw(painter, child, child.PlacedIn(at));
    if (masked) painter.Unclip();
    std::swap(painter.grey, grey);
    if (object.alpha < 1) painter.EndGroup(object.alpha);
}

void Canvas::Draw(Painter& painter, const SceneObject& part) const {
    const auto at = object().Placed();
    const float distance = mode == Mode::Overlay ? 1 : painter.view.Project(at.toWorld[3]).z;
    if (distance <= 0) return;
    painter.unit = glm::length(vec3(at.toWorld[0])) * painter.view.scale / distance;
    const auto parent = part.parent();
    const float above = parent ? parent->SeenAlpha() : 1;
    if (above < 1) painter.BeginGroup();
    Engine::Draw(painter, part, part.Placed());
    if (above < 1) painter.EndGroup(above);
}

void DrawCanvases(Painter& painter, const Camera* camera) {
    if (!camera) painter.view = {.size = Screen::Get().size()};
    const auto canvases = CanvasesFromTop();
    for (auto* canvas : std::views::reverse(canvases))
        if (canvas->SeenBy().get() == camera) canvas->Draw(painter, canvas->object());
}

} // namespace Engine
