#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// A value between two others, which a finger can move. It serves as a progress bar too.
class Slider : public PointerHandler {
public:
    float minimum = 0, maximum = 1;
    bool interactable = true;
    Ref<Image> fill;         // shows the part up to the value
    Ref<SceneObject> handle; // stands at the value
    Event<float> Changed;

    float value() const { return _value; }
    /// Keeps it between the two ends, and tells who listens if that changes anything.
    void Set(float value);
    void SetSilently(float value);

    bool Takes(PointerKind kind) const override;
    void On(PointerKind kind, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(Slider, (PointerHandler), (minimum, maximum, interactable, fill, handle), (), (_value))

protected:
    void LateUpdated() override;

private:
    float _value = 0;
};

/// Shows how large a part of something is, and where it lies.
class ScrollBar : public Component {
public:
    float size = 1, value = 0;
    Ref<SceneObject> handle; // spans that part
    bool vertical = false;
    BOOST_DESCRIBE_CLASS(ScrollBar, (Component), (size, value, handle, vertical), (), ())

protected:
    void LateUpdated() override;
};

} // namespace Engine
