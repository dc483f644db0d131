#include "client/foundation/input/InputHandler.h"
#include "client/foundation/input/InputBlock.h"
#include "client/foundation/screens/IUiService.h"

namespace Korvane::Client {
using Phase = Touch::Phase;

void InputHandler::Initialize() {
    _httpClientErrors.emplace(_signalBus, [this](auto&) { MainQueue::Post([this] { _enabled = false; }); });
}

void InputHandler::Tick() {
    if (_enabled && !_uiService.ShouldBlockInputHandler() && !InputBlock::IsAnyShown()) UpdateTouches(Input::Get());
}

Touch* InputHandler::Find(int finger) {
    const auto found = std::ranges::find(CurrentTouches, finger, &Touch::finger);
    return found == CurrentTouches.end() ? nullptr : &*found;
}

void InputHandler::Remove(int finger) {
    if (const auto* known = Find(finger)) {
        const Touch touch = *known;
        std::erase(CurrentTouches, touch);
        OnTouchRemove(touch);
    }
}

void InputHandler::UpdateTouches(const Input& input) { Track(input.touches); }

void InputHandler::Track(const std::vector<Touch>& touches) {
    for (const auto& known : std::vector(CurrentTouches)) // it may have ended while blocked
        if (std::ranges::find(touches, known.finger, &Touch::finger) == touches.end()) Remove(known.finger);
    for (const auto& touch : touches)
        if (auto* known = Find(touch.finger))
            *known = touch;
        else
            CurrentTouches.push_back(touch);
    const auto current = CurrentTouches;
    for (const auto& touch : current)
        if (touch.phase == Phase::Began) OnTouchAdd(touch);
    for (const auto& touch : current)
        if (touch.phase == Phase::Ended || touch.phase == Phase::Canceled) Remove(touch.finger);
}

// ---- the mouse

void EditorInputHandler::UpdateTouches(const Input& input) {
    auto touches = input.touches;
    if (const auto mouse = std::ranges::find(touches, MouseTouchId, &Touch::finger); mouse != touches.end()) {
        if (mouse->phase == Phase::Stationary) mouse->phase = Phase::Moved;
        if (!input.mouse.pressed && !Find(MouseTouchId)) touches.erase(mouse); // pressed while input was blocked
    }
    if (const auto second = NextSecondTouch(input)) touches.push_back(*second);
    Track(touches);
}

std::optional<Touch> EditorInputHandler::NextSecondTouch(const Input& input) {
    if (!input.controlHeld) return {};
    const auto& mouse = input.mouse;
    if (const auto* second = Find(SecondTouchId)) {
        const vec2 mirrored = _initialSecondTouchPosition * 2.f - mouse.position;
        return Touch{SecondTouchId, Phase::Moved, mouse.held ? mirrored : second->position};
    }
    if (!mouse.pressed) return {};
    _initialSecondTouchPosition = mouse.position;
    return Touch{SecondTouchId, Phase::Began, mouse.position};
}

} // namespace Korvane::Client
