#include "client/widgets/tooltips/HoverableButton.h"
#include "engine/input/Input.h"

namespace Korvane::Client {

void HoverableButton::OnPointer(PointerEventType type, const PointerEvent& event) {
    EndHover();
    if (type == PointerEventType::Down) {
        _hasStartedHover = false;
        _pressTime = Input::Get().time;
    }
    if (type != PointerEventType::Click || AllowClick()) Button::OnPointer(type, event);
}

void HoverableButton::EndHover() {
    if (std::exchange(_pressTime, std::nullopt) && _hasStartedHover) HoverEnded();
}

void HoverableButton::Updated() {
    Button::Updated();
    if (!_pressTime || _hasStartedHover || Input::Get().time - *_pressTime < HoverDelay) return;
    _hasStartedHover = true;
    HoverStarted();
}

void HoverableButton::Disabled() {
    Button::Disabled();
    EndHover();
}

} // namespace Korvane::Client
