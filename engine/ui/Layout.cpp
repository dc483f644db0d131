#include "engine/ui/Layout.h"
#include "engine/frame/FrameSteps.h"
#include "engine/frame/RunningComponents.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/ScrollView.h"

namespace Engine {

/// The first enabled component of type T, without the cost of a `Ref`.
template <class T> static T* FindEnabled(const SceneObject& object) {
    T* found = nullptr;
    object.VisitComponents([&](Component& component) {
        if (!found && component.enabled()) found = dynamic_cast<T*>(&component);
    });
    return found;
}

static bool Stretches(const Transform& rect, int axis) { return rect.anchorMin[axis] != rect.anchorMax[axis]; }

vec2 ResolveSize(SceneObject& object, vec2 parent, vec2 available) {
    const vec2 span = object.anchorMax - object.anchorMin;
    vec2 size = span * available + object.size;
    const bool autoWidth = object.size.x == 0 && !Stretches(object, 0),
               autoHeight = object.size.y == 0 && !Stretches(object, 1);
    if (const auto* provider = autoWidth || autoHeight ? FindEnabled<SizeProvider>(object) : nullptr) {
        const vec2 preferred = provider->PreferredSize(autoWidth ? 0 : size.x);
        if (autoWidth) size.x = preferred.x;
        if (autoHeight) size.y = preferred.y;
    }
    object.layoutSize = size - (span * parent + object.size);
    return size;
}

static vec2 SizeIn(const SceneObject& object, vec2 parent) {
    return (object.anchorMax - object.anchorMin) * parent + object.size + object.layoutSize;
}

static void Arrange(SceneObject& object, vec2 size) {
    if (auto* layout = FindEnabled<Layout>(object)) {
        layout->Arrange(size);
    } else {
        for (auto& child : object.children()) {
            if (!child.active()) continue;
            child.layoutPosition = vec2(0);
            ResolveSize(child, size, size);
        }
    }
    for (auto& child : object.children())
        if (child.active()) Arrange(child, SizeIn(child, size));
}

void Layout::PlaceChild(SceneObject& child, vec2 corner, vec2 childSize, vec2 size) const {
    const vec2 anchor = (child.anchorMin + (child.anchorMax - child.anchorMin) * child.pivot) * size;
    child.layoutPosition = corner + child.pivot * childSize - anchor;
}

// ---- rows

Row::Space Row::ResolveFixedChildren(vec2 size, vec2 available) const {
    const int main = vertical;
    float free = available[main] + spacing;
    int stretchCount = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        free -= spacing;
        if (Stretches(child, main))
            ++stretchCount;
        else
            free -= ResolveSize(child, size, available)[main];
    }
    if (stretchCount == 0) return {available, free};
    available[main] = std::max(free, 0.f) / stretchCount;
    return {available, 0};
}

vec2 Row::PreferredSize(float width) const {
    const int main = vertical, cross = !vertical;
    const vec2 available = glm::max(vec2(width, 0) - 2.f * padding, vec2(0));
    const vec2 stretchSize = ResolveFixedChildren(available, available).stretchSize;
    vec2 sum(0);
    int count = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const vec2 size =
            Stretches(child, main) ? ResolveSize(child, available, stretchSize) : SizeIn(child, available);
        sum[main] += size[main];
        sum[cross] = std::max(sum[cross], size[cross]);
        ++count;
    }
    sum[main] += spacing * std::max(count - 1, 0);
    return sum + 2.f * padding;
}

void Row::Arrange(vec2 size) {
    const int main = vertical;
    const vec2 available = size - 2.f * padding;
    const auto [stretchSize, unused] = ResolveFixedChildren(size, available);
    float offset = padding[main] + unused * (vertical ? 1 - align.y : align.x); // from the left, or from the top
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const vec2 childSize = Stretches(child, main) ? ResolveSize(child, size, stretchSize) : SizeIn(child, size);
        vec2 corner = padding + (available - childSize) * align;
        corner[main] = vertical ? size.y - offset - childSize.y : offset;
        PlaceChild(child, corner, childSize, size);
        offset += childSize[main] + spacing;
    }
}

// ---- grids

static int CountActive(const SceneObject& object) {
    int count = 0;
    for (auto& child : object.children()) count += child.active();
    return count;
}

int Grid::Columns(float width) const {
    if (columns > 0) return rows > 0 ? std::max(columns, (CountActive(object()) + rows - 1) / rows) : columns;
    return std::max(1, int((width - 2 * padding.x + spacing.x + 0.01f) / (cell.x + spacing.x)));
}

vec2 Grid::PreferredSize(float width) const {
    const int count = CountActive(object()), columnCount = width > 0 || columns > 0 ? Columns(width) : count;
    const vec2 cells(std::min(count, columnCount), columnCount ? (count + columnCount - 1) / columnCount : 0);
    return glm::max(cells * (cell + spacing) - spacing, vec2(0)) + 2.f * padding;
}

void Grid::Arrange(vec2 size) {
    const int columnCount = Columns(size.x);
    const vec2 corner = padding + (size - PreferredSize(size.x)) * vec2(align.x, 1 - align.y);
    const int count = CountActive(object()), inLastRow = count % columnCount;
    const float lastRowIndent =
        centersLastRow && count > columnCount && inLastRow ? (columnCount - inLastRow) / 2.f : 0;
    int index = 0;
    for (auto& child : object().children()) {
        if (!child.active()) continue;
        const float indent = index >= count - inLastRow ? lastRowIndent : 0;
        const vec2 cellCorner = corner + vec2(index % columnCount + indent, index / columnCount) * (cell + spacing);
        const vec2 childSize = ResolveSize(child, size, cell);
        PlaceChild(child, vec2(cellCorner.x, size.y - cellCorner.y - cell.y) + (cell - childSize) * 0.5f, childSize,
                   size);
        ++index;
    }
}

// ---- canvases

void RebuildLayout() {
    RunningComponents<Canvas>::ForEach([](Canvas& canvas) {
        if (!canvas.IsRoot()) return;
        CatchAndLog(canvas.object().name, [&] {
            canvas.FitToScreen();
            UpdateLayout(canvas.object());
        });
    });
}

void UpdateLayout(SceneObject& object) {
    const auto parent = object.parent();
    Arrange(object, SizeIn(object, parent ? parent->rect().size : vec2(0)));
}

void LayOut() {
    RebuildLayout();
    ScrollView::FinishLayoutAll();
}

} // namespace Engine
