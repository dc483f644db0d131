#include "engine/input/Pointer.h"
#include "engine/frame/Steps.h"
#include "engine/frame/World.h"
#include "engine/input/Input.h"
#include "engine/input/System.h"
#include "engine/render/Screen.h"
#include "engine/stage/Collider.h"
#include "engine/ui/Canvas.h"
#include <glm/geometric.hpp>
#include <algorithm>

namespace Engine {

const Event<const PointerEvent&>& PointerTarget::Of(PointerKind kind) const {
    static constexpr Event<const PointerEvent&> PointerTarget::* events[] = {
        &PointerTarget::Pressed,   &PointerTarget::Released, &PointerTarget::Clicked,  &PointerTarget::Exited,
        &PointerTarget::DragBegan, &PointerTarget::Dragged,  &PointerTarget::DragEnded};
    return this->*events[int(kind)];
}

using Kinds = std::initializer_list<PointerKind>;
constexpr Kinds Presses{PointerKind::Down, PointerKind::Up}, Clicks{PointerKind::Click},
    Drags{PointerKind::BeginDrag, PointerKind::Drag, PointerKind::EndDrag};

/// The nearest component that takes one of these kinds, on the object or above it.
static Ref<PointerHandler> Taker(const SceneObject* object, Kinds kinds) {
    Ref<PointerHandler> taker;
    for (Ref<SceneObject> up; object && !taker; up = object->parent(), object = up.get())
        object->VisitComponents([&](Component& component) {
            auto* handler = taker || !component.running() ? nullptr : dynamic_cast<PointerHandler*>(&component);
            if (handler && std::ranges::any_of(kinds, [&](auto kind) { return handler->Takes(kind); }))
                taker = *handler;
        });
    return taker;
}

PointerHit Under(vec2 pixel) {
    for (auto* canvas : CanvasesFromTop())
        if (const auto objects = canvas->Under(pixel); !objects.empty()) return {objects[0], canvas->SeenBy()};
    const auto camera = Camera::Main();
    if (!camera) return {};
    const auto hit = CastRay(camera->ScreenRay(pixel), [&](const Collider& collider) {
        return camera->Sees(collider.object()) &&
               (Taker(&collider.object(), Presses) || Taker(&collider.object(), Clicks) ||
                Taker(&collider.object(), Drags));
    });
    return hit ? PointerHit{hit->collider->object(), camera, true} : PointerHit{};
}

/// What one finger holds.
struct Press {
    int finger;
    PointerHit hit; // where it came down
    vec2 start, last;
    Ref<PointerHandler> down, click, drag;
    bool moved = false, inside = true;

    void Send(const Ref<PointerHandler>& to, PointerKind kind, vec2 at) const {
        if (!to || !to->Takes(kind)) return;
        Guard(to->object().name, [&] { to->On(kind, {finger, at, at - last, hit.camera}); });
    }
    void SendExit(vec2 at) {
        if (!std::exchange(inside, false)) return;
        Send(click, PointerKind::Exit, at);
        if (down != click) Send(down, PointerKind::Exit, at);
    }
    bool IsOver(vec2 at) const {
        const auto* under = Under(at).object.get();
        return click ? Taker(under, Clicks) == click : Taker(under, Presses) == down;
    }
    void BeginDrag(vec2 at) {
        drag = Taker(hit.object.get(), Drags);
        if (drag && down && &down->object() != &drag->object()) { // a button gives way to its list
            Send(down, PointerKind::Up, at);
            SendExit(at);
            down = {};
        }
        // Without a target for drags a button keeps its press; in the scene the map moves along under the finger.
        if (drag || hit.inScene) click = {};
        Send(drag, PointerKind::BeginDrag, at);
    }

    void Move(vec2 at) {
        const auto gone = [](const auto& pressed) {
            return pressed && (!pressed->running() || pressed->object().destroyed());
        };
        if (gone(click) || gone(down)) {
            SendExit(at);
            click = down = {};
        }
        if (gone(drag)) drag = {};
        if (click || down) {
            if (!IsOver(at))
                SendExit(at);
            else
                inside = true;
        }
        const float threshold = Screen::Get().size().y / 60;
        if (!moved && glm::distance(at, start) > threshold) {
            moved = true;
            BeginDrag(at);
        }
        if (at != last) Send(drag, PointerKind::Drag, at);
        last = at;
    }
    void Release(vec2 at) {
        Send(down, PointerKind::Up, at);
        if (click && inside) Send(click, PointerKind::Click, at);
        Send(drag, PointerKind::EndDrag, at);
    }
    void Cancel() {
        Send(down, PointerKind::Up, last);
        SendExit(last);
        Send(drag, PointerKind::EndDrag, last);
    }
};

void DeliverInput(World& world) {
    if (Screen::Get().opened()) TakeSystemEvents(world);
    Screen::Get().Refresh();
    auto& input = Input::Get();
    input.Advance();
    auto& presses = world.Part<std::vector<Press>>();
    for (const auto& [finger, phase, at] : input.touches) {
        if (phase == Touch::Phase::Began) {
            Press press{finger, Under(at), at, at};
            press.down = Taker(press.hit.object.get(), Presses);
            press.click = Taker(press.hit.object.get(), Clicks);
            press.Send(press.down, PointerKind::Down, at);
            presses.push_back(std::move(press));
        }
        const auto press = std::ranges::find(presses, finger, &Press::finger);
        if (press == presses.end()) continue;
        if (phase == Touch::Phase::Canceled)
            press->Cancel();
        else
            press->Move(at);
        if (phase == Touch::Phase::Ended) press->Release(at);
        if (phase == Touch::Phase::Ended || phase == Touch::Phase::Canceled) presses.erase(press);
    }
}

} // namespace Engine
