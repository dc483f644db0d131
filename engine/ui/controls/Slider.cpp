#include "engine/ui/controls/Slider.h"
#include "engine/ui/Canvas.h"

namespace Engine {

void Slider::SetSilently(float value) { _value = std::clamp(value, minimum, std::max(minimum, maximum)); }

void Slider::Set(float value) {
    const float before = _value;
    SetSilently(value);
    if (_value != before) Changed(_value);
}

bool Slider::Handles(PointerEventType type) const {
    return interactable && (type == PointerEventType::Down || type == PointerEventType::Up ||
                            type == PointerEventType::BeginDrag || type == PointerEventType::Drag);
}

void Slider::OnPointer(PointerEventType type, const PointerEvent& event) {
    if (type == PointerEventType::Up) return Released();
    const auto area = object().rect();
    const float fraction = (ScreenToLocal(event.position, object(), event.camera).x - area.min.x) / area.size.x;
    Set(minimum + (maximum - minimum) * Clamp01(fraction));
}

void Slider::LateUpdated() {
    const float fraction = InverseLerp(minimum, maximum, _value);
    if (fill) fill->fill = fraction;
    if (handle) handle->anchorMin.x = handle->anchorMax.x = fraction;
}

void ScrollBar::LateUpdated() {
    if (!handle) return;
    const int axis = vertical;
    const float handleSize = Clamp01(size);
    handle->anchorMin[axis] = Clamp01(value) * (1 - handleSize);
    handle->anchorMax[axis] = handle->anchorMin[axis] + handleSize;
}

} // namespace Engine
