#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// A draggable value within a range. It also serves as a progress bar.
class Slider : public PointerHandler {
public:
    float minimum = 0, maximum = 1;
    bool interactable = true;
    Ref<Image> fill;         // filled up to the value
    Ref<SceneObject> handle; // positioned at the value
    Event<float> Changed;
    Event<> Released; // the finger has left it

    float value() const { return _value; }
    /// Clamps the value to the range, and raises `Changed` if it changes.
    void Set(float value);
    void SetSilently(float value);

    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(Slider, (PointerHandler), (minimum, maximum, interactable, fill, handle), (), (_value))

protected:
    void LateUpdated() override;

private:
    float _value = 0;
};

/// Shows the size and position of the visible part of scrolled content.
class ScrollBar : public Component {
public:
    float size = 1, value = 0;
    Ref<SceneObject> handle; // stretched over the visible part
    bool vertical = false;
    BOOST_DESCRIBE_CLASS(ScrollBar, (Component), (size, value, handle, vertical), (), ())

protected:
    void LateUpdated() override;
};

} // namespace Engine
