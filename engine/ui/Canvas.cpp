#include "engine/ui/Canvas.h"
#include "engine/frame/RunningComponents.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"
#include <algorithm>
#include <ranges>

namespace Engine {

Ref<Camera> Canvas::RenderCamera() const {
    if (mode == Mode::Overlay) return {};
    return camera ? camera : Camera::Main();
}

void Canvas::FitToScreen() {
    if (mode == Mode::Scene) return;
    const auto viewCamera = RenderCamera();
    const vec2 screen = viewCamera ? viewCamera->pixelSize() : Screen::Get().size();
    const vec2 ratio = screen / referenceResolution;
    const float pixelsPerUnit = std::pow(ratio.x, 1 - match) * std::pow(ratio.y, match);
    auto& rect = object();
    rect.size = screen / pixelsPerUnit;
    if (!viewCamera) return rect.SetWorldPose({vec3(rect.pivot * screen, 0), quat(1, 0, 0, 0), vec3(pixelsPerUnit)});
    constexpr float Distance = 10; // from the camera
    const auto corner = viewCamera->ScreenToWorld({0, 0, Distance}),
               up = viewCamera->ScreenToWorld({0, screen.y, Distance});
    rect.SetWorldPose({viewCamera->ScreenToWorld(vec3(rect.pivot * screen, Distance)),
                       viewCamera->object().WorldRotation(), vec3(glm::distance(corner, up) / rect.size.y)});
}

Rect ScreenRectOf(const SceneObject& object) {
    const auto canvas = object.GetInParents<Canvas>();
    if (!canvas) return {vec2(Camera::Main()->WorldToScreen(object.WorldPosition()))};
    const auto camera = canvas->RenderCamera();
    vec2 min(std::numeric_limits<float>::max()), max = -min;
    for (const vec3 corner : object.WorldCorners()) {
        const vec2 pixel(camera ? camera->WorldToScreen(corner) : corner);
        min = glm::min(min, pixel);
        max = glm::max(max, pixel);
    }
    return {min, max - min};
}

static mat4 WorldToScreenMatrix(const Ref<Camera>& camera) { return camera ? camera->WorldToScreenMatrix() : mat4(1); }

/// Relative to the pivot.
static vec2 ScreenToLocal(vec2 pixel, const Placement& placement, const mat4& view) {
    const mat4 toScreen = view * placement.toWorld;
    const auto dropZ = [](const vec4& column) { return vec3(column.x, column.y, column.w); };
    const vec3 point =
        glm::inverse(glm::mat3(dropZ(toScreen[0]), dropZ(toScreen[1]), dropZ(toScreen[3]))) * vec3(pixel, 1);
    return vec2(point) / point.z;
}

vec2 ScreenToLocal(vec2 pixel, const Transform& rect, const Ref<Camera>& camera) {
    return ScreenToLocal(pixel, rect.WorldPlacement(), WorldToScreenMatrix(camera));
}

// ---- sorting and hit testing

void Canvas::Enabled() { RunningComponents<Canvas>::Add(*this); }
void Canvas::Disabled() { RunningComponents<Canvas>::Remove(*this); }

bool Canvas::IsRoot() const {
    const auto parent = object().parent();
    return object().ActiveInScene() && !(parent && parent->GetInParents<Canvas>());
}

/// Whether a depth-first walk meets `a` before `b`. Both are in the subtree of `root`.
static bool Precedes(const SceneObject& root, const SceneObject& a, const SceneObject& b) {
    if (&root == &a || &root == &b) return &root != &b;
    for (const auto& child : root.children()) {
        const bool hasA = a.IsInSubtreeOf(child), hasB = b.IsInSubtreeOf(child);
        if (hasA || hasB) return hasA && (!hasB || Precedes(child, a, b));
    }
    return false;
}

/// At equal order, the later one in the hierarchy is on top.
static bool IsAbove(const Canvas* a, const Canvas* b) {
    const auto sortKey = [](const Canvas* canvas) {
        return std::pair(canvas->mode == Canvas::Mode::Overlay, canvas->order);
    };
    return sortKey(a) != sortKey(b) ? sortKey(a) > sortKey(b) : Precedes(World::Get().root(), b->object(), a->object());
}

struct CanvasList {
    std::vector<Canvas*> topFirst; // reused to avoid allocations
};

template <class Predicate> static std::span<Canvas* const> CanvasesTopFirst(Predicate isWanted) {
    auto& all = World::Get().Singleton<CanvasList>().topFirst;
    all.clear();
    RunningComponents<Canvas>::ForEach([&](Canvas& canvas) {
        if (isWanted(canvas) && canvas.IsRoot()) all.push_back(&canvas);
    });
    std::ranges::sort(all, IsAbove);
    return all;
}

std::span<Canvas* const> CanvasesTopFirst() {
    return CanvasesTopFirst([](const Canvas&) { return true; });
}

static void CollectHits(SceneObject& object, const Placement& placement, const mat4& view, vec2 pixel,
                        std::vector<Ref<SceneObject>>& found) {
    const bool inside = placement.rect().Contains(ScreenToLocal(pixel, placement, view));
    bool receives = false, hidden = false;
    object.VisitComponents([&](Component& component) {
        const auto* graphic = dynamic_cast<Graphic*>(&component);
        receives |= graphic && graphic->running() && graphic->receivesPointer;
        hidden |= dynamic_cast<Mask*>(&component) && component.running() && !inside;
        hidden |= dynamic_cast<Canvas*>(&component) && !component.running();
    });
    if (hidden) return;
    if (inside && receives) found.emplace_back(object);
    for (auto& child : object.children())
        if (child.active()) CollectHits(child, child.PlacementIn(placement), view, pixel, found);
}

std::vector<Ref<SceneObject>> Canvas::HitTest(vec2 pixel) const {
    std::vector<Ref<SceneObject>> found;
    CollectHits(object(), object().WorldPlacement(), WorldToScreenMatrix(RenderCamera()), pixel, found);
    std::ranges::reverse(found);
    return found;
}

// ---- drawing

/// The screen-space bounding box of an object's rectangle with a margin.
static Rect ScreenBounds(const Painter& painter, const Placement& placement, vec2 margin) {
    const Rect rect{placement.rect().min - margin, placement.rect().size + 2.f * margin};
    vec2 min = painter.view().size, max(0);
    for (const vec2 corner : {rect.min, rect.max(), vec2(rect.min.x, rect.max().y), vec2(rect.max().x, rect.min.y)}) {
        const vec2 point = painter.view().Project(placement.toWorld * vec4(corner, 0, 1));
        min = glm::min(min, point), max = glm::max(max, point);
    }
    return {min, glm::max(max - min, vec2(0))};
}

static void Draw(Painter& painter, const SceneObject& object, Placement placement) {
    if (object.alpha <= 0) return;
    const auto outer = painter.state;
    const Mask* mask = nullptr;
    bool hidden = false;
    float grey = outer.grey;
    Appearance group{.color = Color().WithAlpha(object.alpha)};
    object.VisitComponents([&](Component& component) {
        if (const auto* own = dynamic_cast<Mask*>(&component); own && own->enabled()) mask = own;
        hidden |= dynamic_cast<Canvas*>(&component) && !component.enabled();
        if (const auto* button = dynamic_cast<Button*>(&component)) {
            placement = button->ApplyPressScale(placement);
            if (!button->interactable) grey = 0.8f;
        }
        if (const auto* own = dynamic_cast<GraphicGroup*>(&component); own && own->enabled())
            group = {own->material.get(), own->values.empty() ? nullptr : &own->values, group.color, own->overlayColor};
    });
    if (hidden) return;
    const bool composites = object.alpha < 1 || group.material || group.values || group.overlay.a > 0;
    painter.state.grey = grey;
    painter.state.origin = placement.toWorld[3];
    if (composites) painter.BeginGroup();
    object.VisitComponents([&](Component& component) {
        if (auto* graphic = dynamic_cast<Graphic*>(&component); graphic && graphic->enabled())
            CatchAndLog(object.name, [&] { graphic->Draw(painter, placement); });
    });
    if (mask) painter.Clip(ScreenBounds(painter, placement, mask->margin));
    for (auto& child : object.children())
        if (child.active()) Draw(painter, child, child.PlacementIn(placement));
    if (composites) {
        painter.state.clip = outer.clip, painter.state.grey = 0;
        painter.EndGroup(group);
    }
    painter.state = outer;
}

void Canvas::Draw(Painter& painter, const SceneObject& subtree) const {
    const auto placement = object().WorldPlacement();
    const float distance = painter.view().Project(placement.toWorld[3]).z;
    if (distance <= 0) return;
    painter.state.unit = glm::length(vec3(placement.toWorld[0])) * painter.view().scale / distance;
    if (mode == Mode::Scene) painter.state.unit = QuantizeScale(painter.state.unit);
    painter.state.snapsToPixels = true;
    painter.state.origin = placement.toWorld[3];
    const auto parent = subtree.parent();
    const float parentAlpha = parent ? parent->EffectiveAlpha() : 1;
    if (parentAlpha < 1) painter.BeginGroup();
    Engine::Draw(painter, subtree, subtree.WorldPlacement());
    if (parentAlpha < 1) painter.EndGroup({.color = Color().WithAlpha(parentAlpha)});
}

void DrawCanvases(Painter& painter, const Camera* camera) {
    const auto canvases = CanvasesTopFirst([camera](const Canvas& canvas) {
        return canvas.mode != Canvas::Mode::Scene && canvas.RenderCamera().get() == camera;
    });
    for (auto* canvas : std::views::reverse(canvases)) canvas->Draw(painter, canvas->object());
}

} // namespace Engine
