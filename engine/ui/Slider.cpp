#include "engine/ui/Slider.h"
#include "engine/ui/Canvas.h"

namespace Engine {

void Slider::SetSilently(float value) { _value = std::clamp(value, minimum, std::max(minimum, maximum)); }

void Slider::Set(float value) {
    const float before = _value;
    SetSilently(value);
    if (_value != before) Changed(_value);
}

bool Slider::Takes(PointerKind kind) const {
    return interactable && (kind == PointerKind::Down || kind == PointerKind::BeginDrag || kind == PointerKind::Drag);
}

void Slider::On(PointerKind, const PointerEvent& event) {
    const auto area = object().rect();
    const float share = (PointUnder(event.position, object(), event.camera).x - area.min.x) / area.size.x;
    Set(minimum + (maximum - minimum) * Clamp01(share));
}

void Slider::LateUpdated() {
    const float share = InverseLerp(minimum, maximum, _value);
    if (fill) fill->fill = share;
    if (handle) handle->anchorMin.x = handle->anchorMax.x = share;
}

void ScrollBar::LateUpdated() {
    if (!handle) return;
    const int axis = vertical;
    const float part = Clamp01(size);
    handle->anchorMin[axis] = Clamp01(value) * (1 - part);
    handle->anchorMax[axis] = handle->anchorMin[axis] + part;
}

} // namespace Engine
