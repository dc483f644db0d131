#include "engine/ui/controls/Button.h"
#include "engine/frame/World.h"

namespace Engine {

bool Button::Handles(PointerEventType type) const {
    return type == PointerEventType::Down || type == PointerEventType::Up || type == PointerEventType::Click ||
           type == PointerEventType::Exit;
}

void Button::OnPointer(PointerEventType type, const PointerEvent&) {
    _pressed = interactable && type == PointerEventType::Down;
    if (interactable && type == PointerEventType::Click) Click();
}

void Button::Updated() {
    // A damped spring: it reacts at once and overshoots a little on release.
    constexpr float Stiffness = 900, Damping = 26, Step = 1 / 120.f;
    for (float remaining = std::min(World::Get().realDeltaTime, 0.1f); remaining > 0; remaining -= Step) {
        _pressVelocity +=
            ((_pressed - _pressAmount) * Stiffness - _pressVelocity * Damping) * std::min(remaining, Step);
        _pressAmount += _pressVelocity * std::min(remaining, Step);
    }
    if (!_pressed && std::abs(_pressAmount) < 0.005f && std::abs(_pressVelocity) < 0.05f)
        _pressAmount = _pressVelocity = 0;
}

Placement Button::ApplyPressScale(Placement placement) const {
    const float scale = 1 - 0.07f * _pressAmount;
    const vec2 center = placement.rect().center();
    placement.toWorld[3] = placement.toWorld * vec4(center * (1 - scale), 0, 1);
    placement.toWorld[0] *= scale, placement.toWorld[1] *= scale;
    return placement;
}

void Submit(SceneObject& object) {
    if (const auto button = object.Get<Button>(); button && button->running() && button->interactable) button->Click();
}

// ---- toggles

void Toggle::SetSilently(bool on) {
    _on = on;
    if (checkmark) checkmark->SetActive(on);
    if (!on || !group) return;
    if (const auto previous = std::exchange(group->_selected, *this); previous && &*previous != this)
        previous->Set(false);
}

void Toggle::Set(bool on) {
    if (_on == on) return;
    SetSilently(on);
    Changed(on);
}

void Toggle::Click() {
    Set(!_on || (group && !group->allowsSwitchOff));
    Button::Click();
}

} // namespace Engine
