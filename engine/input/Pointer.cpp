#include "engine/input/Pointer.h"
#include "engine/frame/FrameSteps.h"
#include "engine/frame/World.h"
#include "engine/input/DoubleTap.h"
#include "engine/input/Input.h"
#include "engine/input/PointerClicks.h"
#include "engine/input/SystemEvents.h"
#include "engine/render/Screen.h"
#include "engine/stage/Collider.h"
#include "engine/ui/Canvas.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

const Event<const PointerEvent&>& PointerTarget::EventFor(PointerEventType type) const {
    static constexpr Event<const PointerEvent&> PointerTarget::* events[] = {
        &PointerTarget::Pressed,   &PointerTarget::Released, &PointerTarget::Clicked,  &PointerTarget::Exited,
        &PointerTarget::DragBegan, &PointerTarget::Dragged,  &PointerTarget::DragEnded};
    return this->*events[int(type)];
}

using EventTypes = std::initializer_list<PointerEventType>;
constexpr EventTypes Presses{PointerEventType::Down, PointerEventType::Up}, Clicks{PointerEventType::Click},
    Drags{PointerEventType::BeginDrag, PointerEventType::Drag, PointerEventType::EndDrag};

/// The nearest component on the object or its ancestors that handles one of these event types.
static Ref<PointerHandler> FindHandler(const SceneObject* object, EventTypes types) {
    Ref<PointerHandler> found;
    for (Ref<SceneObject> parent; object && !found; parent = object->parent(), object = parent.get())
        object->VisitComponents([&](Component& component) {
            auto* handler = found || !component.running() ? nullptr : dynamic_cast<PointerHandler*>(&component);
            if (handler && std::ranges::any_of(types, [&](auto type) { return handler->Handles(type); }))
                found = *handler;
        });
    return found;
}

PointerHit HitTest(vec2 pixel) {
    for (auto* canvas : CanvasesTopFirst())
        if (const auto objects = canvas->HitTest(pixel); !objects.empty())
            return {objects[0], canvas->RenderCamera(), canvas->mode == Canvas::Mode::Scene};
    const auto camera = Camera::Main();
    if (!camera) return {};
    const auto hit = CastRay(camera->ScreenRay(pixel), [&](const Collider& collider) {
        return camera->CanSee(collider.object()) &&
               (FindHandler(&collider.object(), Presses) || FindHandler(&collider.object(), Clicks) ||
                FindHandler(&collider.object(), Drags));
    });
    return hit ? PointerHit{hit->collider->object(), camera, true} : PointerHit{};
}

float DragThreshold() { return Screen::Get().size().y / 60; }

/// The state of one finger from press to release.
struct Press {
    int finger;
    PointerHit hit; // at the start of the press
    vec2 start, last;
    Ref<PointerHandler> down, click, drag;
    bool moved = false, inside = true;

    void Send(const Ref<PointerHandler>& to, PointerEventType type, vec2 position) const {
        if (!to || !to->Handles(type)) return;
        CatchAndLog(to->object().name, [&] {
            if (type == PointerEventType::Click) World::Get().Singleton<PointerClicks>().Clicked(*to);
            to->OnPointer(type, {finger, position, position - last, hit.camera});
        });
    }
    void SendExit(vec2 position) {
        if (!std::exchange(inside, false)) return;
        Send(click, PointerEventType::Exit, position);
        if (down != click) Send(down, PointerEventType::Exit, position);
    }
    bool IsOver(vec2 position) const {
        const auto* target = HitTest(position).object.get();
        return click ? FindHandler(target, Clicks) == click : FindHandler(target, Presses) == down;
    }
    void BeginDrag(vec2 position) {
        drag = FindHandler(hit.object.get(), Drags);
        if (drag && down && &down->object() != &drag->object()) { // e.g. a button inside a scroll view
            Send(down, PointerEventType::Up, position);
            SendExit(position);
            down = {};
        }
        // Without a drag handler a button keeps its press. In the scene a drag pans the map, so it cancels the click.
        if (drag || hit.inScene) click = {};
        Send(drag, PointerEventType::BeginDrag, position);
    }

    void Move(vec2 position) {
        const auto isGone = [](const auto& pressed) {
            return pressed && (!pressed->running() || pressed->object().destroyed());
        };
        if (isGone(click) || isGone(down)) {
            SendExit(position);
            click = down = {};
        }
        if (isGone(drag)) drag = {};
        if (click || down) {
            if (!IsOver(position))
                SendExit(position);
            else
                inside = true;
        }
        if (!moved && glm::distance(position, start) > DragThreshold()) {
            moved = true;
            BeginDrag(position);
        }
        if (position != last) Send(drag, PointerEventType::Drag, position);
        last = position;
    }
    void Release(vec2 position) {
        Send(down, PointerEventType::Up, position);
        if (click && inside) Send(click, PointerEventType::Click, position);
        Send(drag, PointerEventType::EndDrag, position);
    }
    void Cancel() {
        Send(down, PointerEventType::Up, last);
        SendExit(last);
        Send(drag, PointerEventType::EndDrag, last);
    }
};

void DeliverInput(World& world) {
    if (Screen::Get().hasWindow()) PollSystemEvents(world);
    Screen::Get().SyncWithWindow();
    auto& input = Input::Get();
    input.Advance();
    auto& presses = world.Singleton<std::vector<Press>>();
    const double delivered = input.time;
    for (const auto& [finger, phase, position, time] : input.touches) {
        input.time = time;
        if (phase == Touch::Phase::Began) {
            Press press{finger, HitTest(position), position, position};
            if (IsDoubleTapOnOpened(press.hit.object.get(), position)) continue;
            press.down = FindHandler(press.hit.object.get(), Presses);
            press.click = FindHandler(press.hit.object.get(), Clicks);
            press.Send(press.down, PointerEventType::Down, position);
            presses.push_back(std::move(press));
        }
        const auto press = std::ranges::find(presses, finger, &Press::finger);
        if (press == presses.end()) continue;
        if (phase == Touch::Phase::Canceled)
            press->Cancel();
        else
            press->Move(position);
        if (phase == Touch::Phase::Ended) press->Release(position);
        if (phase == Touch::Phase::Ended || phase == Touch::Phase::Canceled) presses.erase(press);
    }
    input.time = delivered;
}

} // namespace Engine
