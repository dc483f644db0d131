#include "engine/ui/Layout.h"
#include "engine/frame/Steps.h"
#include "engine/frame/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"

namespace Engine {

/// The first component that is a T, without the cost of a `Ref`.
template <class T> static T* On(const SceneObject& object) {
    T* found = nullptr;
    object.VisitComponents([&](Component& component) {
        if (!found && component.enabled()) found = dynamic_cast<T*>(&component);
    });
    return found;
}

static bool Spans(const Transform& rect, int axis) { return rect.anchorMin[axis] != rect.anchorMax[axis]; }

/// Sizes an object for a parent of that size, which leaves it so much room.
static vec2 Fit(SceneObject& object, vec2 parent, vec2 room) {
    const vec2 span = object.anchorMax - object.anchorMin;
    vec2 size = span * room + object.size;
    const bool openX = object.size.x == 0 && !Spans(object, 0), openY = object.size.y == 0 && !Spans(object, 1);
    if (const auto* sized = openX || openY ? On<Sized>(object) : nullptr) {
        const vec2 wanted = sized->PreferredSize(openX ? 0 : size.x);
        if (openX) size.x = wanted.x;
        if (openY) size.y = wanted.y;
    }
    object.laidOutSize = size - (span * parent + object.size);
    return size;
}

static vec2 SizeIn(const SceneObject& object, vec2 parent) {
    return (object.anchorMax - object.anchorMin) * parent + object.size + object.laidOutSize;
}

static void Arrange(SceneObject& object, vec2 size) {
    if (auto* layout = On<Layout>(object)) {
        layout->Arrange(size);
    } else {
        for (auto& child : object.children()) {
            if (!child.active()) continue;
            child.laidOutAt = vec2(0);
            Fit(child, size, size);
        }
    }
    for (auto& child : object.children())
        if (child.active()) Arrange(child, SizeIn(child, size));
}

void Layout::Put(SceneObject& child, vec2 corner, vec2 childSize, vec2 size) const {
    const vec2 anchor = (child.anchorMin + (child.anchorMax - child.anchorMin) * child.pivot) * size;
    child.laidOutAt = corner + child.pivot * childSize - anchor;
}

// ---- rows

vec2 Row::PreferredSize(float width) const {
    const int main = vertical, cross = !vertical;
    const vec2 room = glm::max(vec2(width, 0) - 2.f * padding, vec2(0));
    vec2 sum(0);
    int count = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const vec2 size = Fit(child, room, room);
        sum[main] += size[main];
        sum[cross] = std::max(sum[cross], size[cross]);
        ++count;
    }
    sum[main] += spacing * std::max(count - 1, 0);
    return sum + 2.f * padding;
}

void Row::Arrange(vec2 size) {
    const int main = vertical;
    const vec2 room = size - 2.f * padding;
    float free = room[main] + spacing;
    int sharing = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        free -= spacing;
        if (Spans(child, main))
            ++sharing;
        else
            free -= Fit(child, size, room)[main];
    }
    vec2 share = room;
    if (sharing) share[main] = std::max(free, 0.f) / sharing;
    // From the left, or from the top.
    float along = padding[main] + (sharing ? 0 : free * (vertical ? 1 - align.y : align.x));
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const vec2 own = Spans(child, main) ? Fit(child, size, share) : SizeIn(child, size);
        vec2 corner = padding + (room - own) * align;
        corner[main] = vertical ? size.y - along - own.y : along;
        Put(child, corner, own, size);
        along += own[main] + spacing;
    }
}

// ---- grids

int Grid::Columns(float width) const {
    if (columns > 0) return columns;
    return std::max(1, int((width - 2 * padding.x + spacing.x + 0.01f) / (cell.x + spacing.x)));
}

static int CountActive(const SceneObject& object) {
    int count = 0;
    for (auto& child : object.children()) count += child.active();
    return count;
}

vec2 Grid::PreferredSize(float width) const {
    const int count = CountActive(object()), across = width > 0 ? Columns(width) : columns > 0 ? columns : count;
    const vec2 cells(std::min(count, across), across ? (count + across - 1) / across : 0);
    return glm::max(cells * (cell + spacing) - spacing, vec2(0)) + 2.f * padding;
}

void Grid::Arrange(vec2 size) {
    const int across = Columns(size.x);
    const vec2 corner = padding + (size - PreferredSize(size.x)) * vec2(align.x, 1 - align.y);
    int index = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const vec2 at = corner + vec2(index % across, index / across) * (cell + spacing);
        const vec2 own = Fit(child, size, cell);
        Put(child, vec2(at.x, size.y - at.y - cell.y) + (cell - own) * 0.5f, own, size);
        ++index;
    }
}

// ---- canvases

void RebuildLayout() {
    for (auto* canvas : CanvasesFromTop()) {
        Guard(canvas->object().name, [&] {
            canvas->Fill();
            Arrange(canvas->object());
        });
    }
}

void Arrange(SceneObject& object) {
    const auto parent = object.parent();
    Arrange(object, SizeIn(object, parent ? parent->rect().size : vec2(0)));
}

void LayOut() {
    RebuildLayout();
    ScrollView::SettleAll();
}

} // namespace Engine
