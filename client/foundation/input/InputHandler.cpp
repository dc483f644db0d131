#include "client/foundation/input/InputHandler.h"
#include "client/foundation/screens/IUiService.h"

namespace Korvane::Client {
using Phase = Touch::Phase;

void InputHandler::Initialize() {
    _httpClientErrors.emplace(_signalBus, [this](auto&) { MainQueue::Post([this] { _enabled = false; }); });
}

void InputHandler::Tick() {
    if (_enabled && !_uiService.ShouldBlockInputHandler()) UpdateTouches(Input::Get());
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

void InputHandler::UpdateTouches(const Input& input) {
    for (const auto& [finger, phase, position] : std::vector(CurrentTouches)) // it may have ended while blocked
        if (std::ranges::find(input.touches, finger, &Touch::finger) == input.touches.end()) Remove(finger);
    for (const auto& touch : input.touches)
        if (auto* known = Find(touch.finger))
            *known = touch;
        else
            CurrentTouches.push_back(touch);
    const auto touches = CurrentTouches;
    for (const auto& touch : touches)
        if (touch.phase == Phase::Began) OnTouchAdd(touch);
    for (const auto& touch : touches)
        if (touch.phase == Phase::Ended || touch.phase == Phase::Canceled) Remove(touch.finger);
}

// ---- the mouse

void EditorInputHandler::Add(int finger, vec2 position) {
    CurrentTouches.push_back({finger, Phase::Began, position});
    OnTouchAdd(Touch(CurrentTouches.back()));
}

void EditorInputHandler::Move(int finger, vec2 position) {
    if (auto* touch = Find(finger)) *touch = {finger, Phase::Moved, position};
}

void EditorInputHandler::UpdateTouches(const Input& input) {
    const auto& mouse = input.mouse;
    if (mouse.pressed) {
        Add(MouseTouchId, mouse.position);
        if (input.controlHeld && !Find(SecondTouchId)) {
            _initialSecondTouchPosition = mouse.position;
            Add(SecondTouchId, mouse.position);
        }
    } else if (mouse.held) {
        Move(MouseTouchId, mouse.position);
        Move(SecondTouchId, _initialSecondTouchPosition * 2.f - mouse.position);
    }
    if (!mouse.held) Remove(MouseTouchId);
    if (!input.controlHeld) Remove(SecondTouchId);
}

} // namespace Korvane::Client
