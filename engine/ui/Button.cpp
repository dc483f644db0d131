#include "engine/ui/Button.h"
#include "engine/frame/World.h"

namespace Engine {

bool Button::Takes(PointerKind kind) const {
    return kind == PointerKind::Down || kind == PointerKind::Up || kind == PointerKind::Click ||
           kind == PointerKind::Exit;
}

void Button::On(PointerKind kind, const PointerEvent&) {
    _held = interactable && kind == PointerKind::Down;
    if (interactable && kind == PointerKind::Click) Click();
}

void Button::Updated() {
    // A spring: it gives way at once and swings a little when it is let go.
    constexpr float Stiffness = 900, Damping = 26, Step = 1 / 120.f;
    for (float left = std::min(World::Get().realDeltaTime, 0.1f); left > 0; left -= Step) {
        _speed += ((_held - _depth) * Stiffness - _speed * Damping) * std::min(left, Step);
        _depth += _speed * std::min(left, Step);
    }
    if (!_held && std::abs(_depth) < 0.005f && std::abs(_speed) < 0.05f) _depth = _speed = 0;
}

Placement Button::Dipped(Placement at) const {
    const float scale = 1 - 0.07f * _depth;
    const vec2 middle = at.rect().center();
    at.toWorld[3] = at.toWorld * vec4(middle * (1 - scale), 0, 1);
    at.toWorld[0] *= scale, at.toWorld[1] *= scale;
    return at;
}

void Submit(SceneObject& object) {
    if (const auto button = object.Get<Button>(); button && button->running() && button->interactable) button->Click();
}

// ---- toggles

void Toggle::SetSilently(bool on) {
    _on = on;
    if (mark) mark->SetActive(on);
}

void Toggle::Set(bool on) {
    if (_on == on) return;
    SetSilently(on);
    Changed(on);
}

void Toggle::Click() {
    Set(!_on);
    Button::Click();
}

} // namespace Engine
