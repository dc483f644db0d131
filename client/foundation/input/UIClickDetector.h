#pragma once
#include "engine/input/Pointer.h"

namespace Korvane::Client {
using namespace Engine;

/// Relays the pointer events of a UI element. Unlike a `PointerTarget` it takes all of them, with or without a
/// subscriber, so none reaches a parent.
class UIClickDetector : public PointerHandler {
public:
    Event<> ClickCallback, PointerDownCallback, PointerUpCallback; // no click is reported during a drag
    Event<vec2> BeginDraggingCallback, EndDraggingCallback;        // the pointer's position, in pixels
    Event<vec2> DragCallback;                                      // its movement since the last event

    bool Handles(PointerEventType) const override { return true; }
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(UIClickDetector, (PointerHandler), (), (), ())

private:
    bool _isDragging = false;
};

} // namespace Korvane::Client
