/*
 * Flattens the scene tree into a list of entries once, then sorts and draws that list for each
 * camera. Collecting multiplies alpha down the tree and notes for each renderer the group that
 * draws it. `Draw` sorts just the entries without a group; a group finds its members in `_members`
 * and draws them through `DrawEntry`, so groups can be nested. Entries refer to each other by
 * index and hold plain pointers into the scene, so `Collect` must run again after objects were
 * removed and before the next `Draw`.
 */
#include "engine/render/pipeline/RenderQueue.h"
#include "engine/assets/Content.h"
#include "engine/render/Painter.h"
#include "engine/render/renderers/RenderGroup.h"
#include "engine/stage/Light.h"
#include "engine/ui/Canvas.h"
#include <glm/ext/matrix_transform.hpp>

namespace Engine {

// ---- collecting

void RenderQueue::Collect(const SceneObject& root) {
    _entries.clear(), _members.clear(), _cameras.clear(), _lights.clear();
    Collect(root, {});
    // Inside a group the sorting layer and the distance play no part. Ties keep hierarchy order
    // through the index.
    std::ranges::sort(_members, {}, [&](int i) { return std::tuple(_entries[i].group, _entries[i].order, i); });
}

void RenderQueue::Collect(const SceneObject& object, Inherited inherited) {
    // `alpha` starts over at 1 inside a group, whose own alpha fades it as a whole. With 0.4 at
    // the group and 0.5 at a child, the child draws at 0.5 and ends at 0.2, its `worldAlpha`.
    inherited.alpha *= object.alpha, inherited.worldAlpha *= object.alpha;
    const std::size_t first = _entries.size();
    RenderGroup* group = nullptr;
    object.VisitComponents([&](Component& component) {
        if (!component.running()) return;
        if (auto* renderer = dynamic_cast<Renderer*>(&component)) {
            if (renderer->AsGroup())
                group = renderer->AsGroup();
            else
                Add(*renderer, inherited);
        } else if (const auto* canvas = dynamic_cast<Canvas*>(&component)) {
            if (!std::exchange(inherited.inCanvas, true) && canvas->mode == Canvas::Mode::Scene)
                _entries.push_back({.object = &object,
                                    .canvas = canvas,
                                    .toWorld = object.WorldPlacement().toWorld,
                                    .order = canvas->order});
        } else if (const auto* camera = dynamic_cast<Camera*>(&component)) {
            if (camera->renderType == Camera::RenderType::Base) _cameras.push_back(camera);
        } else if (const auto* light = dynamic_cast<Light*>(&component)) {
            if (light->intensity > 0 && light->range > 0) _lights.push_back(light);
        }
    });
    // Handled after the visit because the group may come after the renderers beside it. Those from
    // `first` on are moved into it, their alpha becoming 1 because the object's alpha now applies
    // to the group.
    if (group) {
        const std::size_t index = _entries.size();
        Add(*group, inherited);
        inherited.group = index, inherited.alpha = 1;
        for (std::size_t i = first; i < index; ++i) // renderers beside the group belong to it too
            if (auto& entry = _entries[i]; entry.renderer && entry.renderer->grouped) {
                // An entry that was already in an outer group is in `_members` and must not be
                // listed twice.
                if (entry.group < 0) _members.push_back(i);
                entry.group = index, entry.alpha = 1;
            }
    }
    for (const auto& child : object.children())
        if (child.active()) Collect(child, inherited);
}

void RenderQueue::Add(Renderer& renderer, const Inherited& inherited) {
    const bool inGroup = inherited.group >= 0 && renderer.grouped;
    if (inGroup) _members.push_back(_entries.size());
    _entries.push_back({.object = &renderer.object(),
                        .renderer = &renderer,
                        .asGroup = renderer.AsGroup(),
                        .toWorld = renderer.object().WorldPlacement().toWorld,
                        .group = inGroup ? inherited.group : -1,
                        .alpha = inGroup ? inherited.alpha : inherited.worldAlpha,
                        .worldAlpha = inherited.worldAlpha,
                        .sortingLayer = SortingLayerOf(renderer.sortingLayer),
                        .order = renderer.order});
}

/// Relative to "Default", which also stands for unknown names.
int RenderQueue::SortingLayerOf(const std::string& name) {
    if (name.empty()) return 0;
    if (_sortingLayers.empty()) _sortingLayers = Content::Get().Read<std::vector<std::string>>("sorting-layers");
    const auto found = std::ranges::find(_sortingLayers, name);
    // With the names Back, Default and Front the results are -1, 0 and 1.
    return found == _sortingLayers.end() ? 0 : found - std::ranges::find(_sortingLayers, "Default");
}

std::span<const Light* const> RenderQueue::NearestLights(const Camera& camera, std::size_t count) {
    const auto unseen = std::ranges::partition(_lights, [&](auto* light) { return camera.CanSee(light->object()); });
    const std::span seen(_lights.begin(), unseen.begin());
    const vec3 position = camera.object().WorldPosition();
    std::ranges::sort(seen, {}, [&](auto* light) { return glm::distance(light->object().WorldPosition(), position); });
    return seen.first(std::min(count, seen.size()));
}

// ---- drawing

void RenderQueue::Draw(Painter& painter, const Camera& camera) {
    const auto& view = painter.view();
    painter.state.unit = view.size.y / camera.lens.referenceHeight;
    painter.state.snapsToPixels = painter.exactRasters;
    _sorted.clear();
    for (int i = 0; i < std::ssize(_entries); ++i) {
        const auto& entry = _entries[i];
        if (entry.group >= 0 || entry.worldAlpha <= 0) continue;
        if (entry.canvas ? entry.canvas->RenderCamera().get() != &camera : !camera.CanSee(*entry.object)) continue;
        const float distance = view.Project(entry.toWorld[3]).z;
        const bool solid = entry.renderer && entry.renderer->IsSolid(painter);
        // Compared field by field: layer, order, solids before transparent ones, then the farthest
        // first, since -10 sorts before -5; equal ones keep hierarchy order.
        _sorted.push_back({entry.sortingLayer, entry.order, !solid, -distance, i});
    }
    std::ranges::sort(_sorted, [](const Sorted& a, const Sorted& b) { return a < b; });

    // Shadows fall on what sorts below layer 0, order 0, such as order -1 of the default layer,
    // and are covered by the rest.
    const auto aboveGround = std::ranges::find_if(
        _sorted, [](const Sorted& each) { return std::pair(each.sortingLayer, each.order) >= std::pair(0, 0); });
    for (const auto& each : std::span(_sorted.begin(), aboveGround)) DrawEntry(painter, camera, each.entry, nullptr);
    DrawShadows(painter, camera);
    for (const auto& each : std::span(aboveGround, _sorted.end())) DrawEntry(painter, camera, each.entry, nullptr);
}

// Goes through group members too, as each draws its own shadow; no group fades them here, so
// `worldAlpha` applies.
void RenderQueue::DrawShadows(Painter& painter, const Camera& camera) const {
    for (const auto& entry : _entries)
        if (entry.renderer && camera.CanSee(*entry.object)) {
            painter.state.alpha = entry.worldAlpha;
            CatchAndLog(entry.object->name, [&] { entry.renderer->DrawShadow(painter, entry.toWorld); });
        }
    painter.state.alpha = 1;
}

void RenderQueue::DrawEntry(Painter& painter, const Camera& camera, int index, const mat4* correction) const {
    const auto& entry = _entries[index];
    const mat4 toWorld = correction ? *correction * entry.toWorld : entry.toWorld;
    const auto outer = painter.state;
    painter.state.alpha *= entry.alpha;
    painter.state.origin = toWorld[3];
    if (entry.canvas)
        entry.canvas->Draw(painter, *entry.object);
    else if (entry.asGroup)
        DrawGroup(painter, camera, index, toWorld, correction);
    else
        CatchAndLog(entry.object->name, [&] { entry.renderer->Draw(painter, toWorld); });
    painter.state = outer;
}

/// How far an object is turned about the vertical axis, from facing the camera; in radians.
static float YawFromCamera(const View& view, const mat4& toWorld) {
    // An object turned by +90 degrees has its right axis at (0, 0, -1); against a camera right of
    // (1, 0, 0) this is atan2(1, 0), so the sign is that of a rotation about y.
    const vec2 right(toWorld[0].x, toWorld[0].z), cameraRight(view.right.x, view.right.z);
    return std::atan2(right.x * cameraRight.y - right.y * cameraRight.x, glm::dot(right, cameraRight));
}

void RenderQueue::DrawGroup(Painter& painter, const Camera& camera, int index, const mat4& toWorld,
                            const mat4* correction) const {
    const auto& group = *_entries[index].asGroup;
    float widthScale = 1;
    mat4 unturned;
    if (const float yaw = group.turns ? YawFromCamera(painter.view(), toWorld) : 0; std::abs(yaw) > 0.02f) {
        const vec3 origin = toWorld[3];
        // Turns about the group's own origin and after the outer correction, which `toWorld`
        // already contains. `unturned` is declared outside because `correction` points to it while
        // the members are drawn.
        unturned = glm::translate(glm::rotate(glm::translate(mat4(1), origin), -yaw, {0, 1, 0}), -origin);
        if (correction) unturned *= *correction;
        correction = &unturned;
        // The members face the camera and the finished picture is squeezed instead: unless
        // `MinWidth` is larger, 60 degrees give a width of 0.5, and 120 degrees give -0.5, which
        // mirrors it.
        widthScale = std::copysign(std::max(std::abs(std::cos(yaw)), RenderGroup::MinWidth), std::cos(yaw));
    }

    const auto outer = painter.state;
    // Fading the members one by one would let them show through each other where they overlap, so
    // they are drawn at full alpha and faded together.
    const bool composites = group.ChangesPicture() || outer.alpha < 1 || widthScale != 1;
    if (composites) {
        painter.BeginGroup();
        painter.state.alpha = 1, painter.state.atmosphere = false;
    }
    for (const int member : std::ranges::equal_range(_members, index, {}, [&](int i) { return _entries[i].group; }))
        if (camera.CanSee(*_entries[member].object)) DrawEntry(painter, camera, member, correction);
    painter.state = outer;
    if (composites) painter.EndGroup(group.appearance(), widthScale);
}

} // namespace Engine
