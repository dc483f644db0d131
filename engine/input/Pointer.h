#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/stage/Camera.h"

namespace Engine {

/// The type of a touch or mouse event on a canvas or in the scene.
enum class PointerEventType { Down, Up, Click, Exit, BeginDrag, Drag, EndDrag };

struct PointerEvent {
    int finger = 0;
    vec2 position{0};   // in pixels
    vec2 delta{0};      // since the finger's last event
    Ref<Camera> camera; // that draws the target; absent for overlay canvases
};

/// Handles pointer events for its object and its descendants. Each event type bubbles up to the nearest component that
/// handles it.
///
/// A click is a press and a release over the same target, however long it was held. Moving past a threshold begins a
/// drag if something handles drags; then no click follows, and a different pressed target is released.
class PointerHandler : public Component {
public:
    virtual bool Handles(PointerEventType type) const = 0;
    virtual void OnPointer(PointerEventType type, const PointerEvent& event) = 0;
    BOOST_DESCRIBE_CLASS(PointerHandler, (Component), (), (), ())
};

/// Forwards pointer events to subscribers. It handles only the types that have one.
class PointerTarget : public PointerHandler {
public:
    Event<const PointerEvent&> Pressed, Released, Clicked, Exited, DragBegan, Dragged, DragEnded;
    bool Handles(PointerEventType type) const override { return EventFor(type).HasSubscribers(); }
    void OnPointer(PointerEventType type, const PointerEvent& event) override { EventFor(type)(event); }
    BOOST_DESCRIBE_CLASS(PointerTarget, (PointerHandler), (), (), ())

private:
    const Event<const PointerEvent&>& EventFor(PointerEventType type) const;
};

/// How many pixels a finger may move before its press becomes a drag.
float DragThreshold();

/// The object at a screen pixel: the topmost graphic that receives the pointer or, if there is none, the nearest
/// collider that is visible to the main camera and has a pointer handler.
struct PointerHit {
    Ref<SceneObject> object;
    Ref<Camera> camera; // that draws it; absent for overlay canvases
    bool inScene = false;
};
PointerHit HitTest(vec2 pixel);

/// Clicks the object's button if it is interactable. Does nothing for other objects.
void Submit(SceneObject& object);
} // namespace Engine
