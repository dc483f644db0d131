/*
 * Passes pointer events on to the matching callbacks and keeps a flag from BeginDrag to EndDrag
 * that holds back clicks.
 */
#include "client/foundation/input/UIClickDetector.h"

namespace Korvane::Client {

void UIClickDetector::OnPointer(PointerEventType type, const PointerEvent& event) {
    switch (type) {
    case PointerEventType::Down:
        return PointerDownCallback();
    case PointerEventType::Up:
        return PointerUpCallback();
    case PointerEventType::Click:
        if (!_isDragging) ClickCallback();
        return;
    case PointerEventType::BeginDrag:
        // Set before the callback runs. A Click that arrives before EndDrag is dropped, while one
        // after it is reported.
        _isDragging = true;
        return BeginDraggingCallback(event.position);
    case PointerEventType::Drag:
        return DragCallback(event.delta);
    case PointerEventType::EndDrag:
        _isDragging = false;
        return EndDraggingCallback(event.position);
    case PointerEventType::Exit:
        return;
    }
}

} // namespace Korvane::Client
