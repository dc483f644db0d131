#include "engine/ui/ScrollView.h"
#include "engine/frame/Running.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"

namespace Engine {

/// Where the content lies, from the lower left corner of the view, and how far that is beyond where it may rest.
struct ScrollView::Place {
    vec2 corner, room, beyond; // room: of the view, less the content's size
};

ScrollView::Place ScrollView::Look() const {
    const auto view = object().Placed();
    const auto at = content->PlacedIn(view);
    const vec2 corner = vec2(content->LocalPosition()) + view.pivot * view.size - at.pivot * at.size;
    const vec2 room = view.size - at.size;
    // What is smaller than the view lies at its upper left corner.
    const vec2 low(std::min(room.x, 0.f), room.y), high(0, std::max(room.y, 0.f));
    return {corner, room, corner - glm::clamp(corner, low, high)};
}

vec2 ScrollView::position() const {
    const auto [corner, room, beyond] = Look();
    return {room.x < 0 ? corner.x / room.x : 0, room.y < 0 ? corner.y / room.y : 1};
}

void ScrollView::SetPosition(vec2 position) {
    const auto [corner, room, beyond] = Look();
    const vec2 way = position * room - corner;
    _speed = vec2(0);
    Move({room.x < 0 ? way.x : 0, room.y < 0 ? way.y : 0});
}

void ScrollView::Move(vec2 way) { content->position += vec3(way.x * horizontal, way.y * vertical, 0); }

bool ScrollView::Takes(PointerKind kind) const {
    return content && (kind == PointerKind::BeginDrag || kind == PointerKind::Drag || kind == PointerKind::EndDrag);
}

void ScrollView::On(PointerKind kind, const PointerEvent& event) {
    _held = kind != PointerKind::EndDrag;
    if (kind == PointerKind::BeginDrag) _speed = vec2(0);
    if (kind != PointerKind::Drag) return;
    const vec2 way = PointUnder(event.position, object(), event.camera) -
                     PointUnder(event.position - event.delta, object(), event.camera);
    const auto beyond = Look().beyond;
    Move({beyond.x == 0 ? way.x : way.x / 2, beyond.y == 0 ? way.y : way.y / 2});
    if (const float time = World::Get().realDeltaTime; time > 0) _speed = glm::mix(_speed, way / time, 0.6f);
}

void ScrollView::Updated() {
    if (!content) return;
    const float time = World::Get().realDeltaTime;
    if (const auto& mouse = Input::Get().mouse; mouse.wheel != 0)
        if (const auto under = Under(mouse.position).object; under && under->IsBelow(object()))
            _speed += vec2(vertical ? 0 : 1, vertical ? -1 : 0) * mouse.wheel * 600.f;
    if (_held) { // a finger that rests before it lets go throws nothing
        _speed *= std::exp(-10 * time);
        return;
    }
    Move(_speed * time);
    _speed *= std::exp(-3 * time);
    const auto beyond = Look().beyond;
    for (int axis : {0, 1})
        if (beyond[axis] != 0) _speed[axis] = 0;
    Move(-beyond * (springy ? 1 - std::exp(-12 * time) : 1.f));
}

void ScrollView::Settle() {
    if (!content) return;
    if (!springy) Move(-Look().beyond);
    const vec2 now = position();
    if (bar) {
        const int axis = vertical;
        const auto view = object().rect().size, all = content->rect().size;
        bar->size = all[axis] > 0 ? std::min(view[axis] / all[axis], 1.f) : 1;
        bar->value = now[axis];
    }
    if (const auto before = std::exchange(_told, now); before && *before != now) Moved(now);
}

// ---- after the layout

void ScrollView::Enabled() { Running<ScrollView>::Add(*this); }
void ScrollView::Disabled() {
    _held = false;
    Running<ScrollView>::Remove(*this);
}
void ScrollView::SettleAll() {
    Running<ScrollView>::ForEach([](ScrollView& view) { view.Settle(); });
}

} // namespace Engine
