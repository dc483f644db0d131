#include "engine/ui/controls/ScrollView.h"
#include "engine/frame/RunningComponents.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace Engine {

static constexpr float Friction = 3; // the velocity's loss per second

/// The content's offset from the view's lower left corner, and how far it is outside the scrollable range.
struct ScrollView::Metrics {
    vec2 corner, slack, overscroll; // slack: the view's size minus the content's
};

ScrollView::Metrics ScrollView::Measure() const {
    const auto view = object().WorldPlacement();
    const auto placement = content->PlacementIn(view);
    const vec2 corner = vec2(content->LocalPosition()) + view.pivot * view.size - placement.pivot * placement.size;
    const vec2 slack = view.size - placement.size;
    // Content smaller than the view is aligned to the top, and by `alignX`.
    const float left = std::max(slack.x, 0.f) * alignX;
    const vec2 low(std::min(slack.x, left), slack.y), high(left, std::max(slack.y, 0.f));
    return {corner, slack, corner - glm::clamp(corner, low, high)};
}

vec2 ScrollView::position() const {
    const auto [corner, slack, overscroll] = Measure();
    return {slack.x < 0 ? corner.x / slack.x : 0, slack.y < 0 ? corner.y / slack.y : 1};
}

void ScrollView::SetPosition(vec2 position) {
    const auto [corner, slack, overscroll] = Measure();
    const vec2 delta = position * slack - corner;
    _velocity = vec2(0);
    Move({slack.x < 0 ? delta.x : 0, slack.y < 0 ? delta.y : 0});
}

void ScrollView::Move(vec2 delta) { content->position += vec3(delta.x * horizontal, delta.y * vertical, 0); }

vec2 ScrollView::PreferredSize(float width) const {
    const vec2 view(width, 0), size = content ? ResolveSize(*content, view, view) : view;
    // Whole rows would look as if there were no more.
    return {size.x, size.y > maxHeight ? maxHeight * 0.85f : size.y};
}

bool ScrollView::Handles(PointerEventType type) const {
    return content &&
           (type == PointerEventType::BeginDrag || type == PointerEventType::Drag || type == PointerEventType::EndDrag);
}

void ScrollView::OnPointer(PointerEventType type, const PointerEvent& event) {
    _dragging = type != PointerEventType::EndDrag;
    if (type == PointerEventType::BeginDrag) _velocity = vec2(0);
    if (type == PointerEventType::EndDrag && Released.HasSubscribers()) {
        const auto [corner, slack, overscroll] = Measure();
        const vec2 rest = corner + std::exchange(_velocity, vec2(0)) / Friction;
        Released({slack.x < 0 ? rest.x / slack.x : 0, slack.y < 0 ? rest.y / slack.y : 1});
    }
    if (type != PointerEventType::Drag) return;
    const vec2 delta = ScreenToLocal(event.position, object(), event.camera) -
                       ScreenToLocal(event.position - event.delta, object(), event.camera);
    const auto overscroll = Measure().overscroll;
    Move({overscroll.x == 0 ? delta.x : delta.x / 2, overscroll.y == 0 ? delta.y : delta.y / 2});
    if (const float time = World::Get().realDeltaTime; time > 0) _velocity = glm::mix(_velocity, delta / time, 0.6f);
}

void ScrollView::Updated() {
    if (!content) return;
    const float time = World::Get().realDeltaTime;
    if (const auto& mouse = Input::Get().mouse; mouse.wheel != 0)
        if (const auto hit = HitTest(mouse.position).object; hit && hit->IsInSubtreeOf(object()))
            _velocity += vec2(vertical ? 0 : 1, vertical ? -1 : 0) * mouse.wheel * 600.f;
    if (_dragging) { // pausing before the release cancels the fling
        _velocity *= std::exp(-10 * time);
        return;
    }
    Move(_velocity * time);
    _velocity *= std::exp(-Friction * time);
    const auto overscroll = Measure().overscroll;
    for (int axis : {0, 1})
        if (overscroll[axis] != 0) _velocity[axis] = 0;
    Move(-overscroll * (elastic ? 1 - std::exp(-12 * time) : 1.f));
}

void ScrollView::FinishLayout() {
    if (!content) return;
    if (!elastic) Move(-Measure().overscroll);
    const vec2 now = position();
    if (bar) {
        const int axis = vertical;
        const auto view = object().rect().size, contentSize = content->rect().size;
        bar->size = contentSize[axis] > 0 ? std::min(view[axis] / contentSize[axis], 1.f) : 1;
        bar->value = now[axis];
        if (maxHeight > 0) bar->object().SetActive(bar->size < 1);
    }
    if (const auto before = std::exchange(_reportedPosition, now); before && *before != now) Moved(now);
}

// ---- after the layout

void ScrollView::Enabled() { RunningComponents<ScrollView>::Add(*this); }
void ScrollView::Disabled() {
    _dragging = false;
    RunningComponents<ScrollView>::Remove(*this);
}
void ScrollView::FinishLayoutAll() {
    RunningComponents<ScrollView>::ForEach([](ScrollView& view) { view.FinishLayout(); });
}

} // namespace Engine
