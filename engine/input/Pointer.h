#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/stage/Camera.h"

namespace Engine {

/// What a finger, or the mouse, does to something on a canvas or in the scene.
enum class PointerKind { Down, Up, Click, Exit, BeginDrag, Drag, EndDrag };

struct PointerEvent {
    int finger = 0;
    vec2 position{0};   // in pixels
    vec2 delta{0};      // since the finger's last event
    Ref<Camera> camera; // that sees the target; none for what lies over everything
};

/// Takes the pointer's events for its object and all below it. Each kind goes to the nearest component from there
/// upwards that takes it.
///
/// A click is a press and a release over the same target, however long it was held. A finger that moves far enough
/// begins a drag, if anything takes it; then no click follows, and another target that was pressed is let go.
class PointerHandler : public Component {
public:
    virtual bool Takes(PointerKind kind) const = 0;
    virtual void On(PointerKind kind, const PointerEvent& event) = 0;
    BOOST_DESCRIBE_CLASS(PointerHandler, (Component), (), (), ())
};

/// Tells listeners. It takes the kinds that somebody listens to.
class PointerTarget : public PointerHandler {
public:
    Event<const PointerEvent&> Pressed, Released, Clicked, Exited, DragBegan, Dragged, DragEnded;
    bool Takes(PointerKind kind) const override { return Of(kind).HasSubscribers(); }
    void On(PointerKind kind, const PointerEvent& event) override { Of(kind)(event); }
    BOOST_DESCRIBE_CLASS(PointerTarget, (PointerHandler), (), (), ())

private:
    const Event<const PointerEvent&>& Of(PointerKind kind) const;
};

/// What lies under a pixel of the screen: the topmost graphic that takes the pointer; only where there is none, the
/// nearest collider that the main camera sees and something takes events for.
struct PointerHit {
    Ref<SceneObject> object;
    Ref<Camera> camera; // that sees it; none for what lies over everything
    bool inScene = false;
};
PointerHit Under(vec2 pixel);

/// A button that can be used acts as if it was clicked. Anything else ignores it.
void Submit(SceneObject& object);
} // namespace Engine
