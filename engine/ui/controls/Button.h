#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// A clickable control. It shrinks while pressed. When not `interactable` it is drawn grey and consumes presses without
/// reacting.
class Button : public PointerHandler {
public:
    bool interactable = true;
    Ref<Image> image; // shows the button's state
    Event<> Clicked;

    /// Performs the click action.
    virtual void Click() { Clicked(); }

    bool Handles(PointerEventType type) const override;
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    /// Returns the placement scaled by the press animation.
    Placement ApplyPressScale(Placement placement) const;
    BOOST_DESCRIBE_CLASS(Button, (PointerHandler), (interactable, image), (), ())

protected:
    void Updated() override;
    void Disabled() override { _pressed = false, _pressAmount = _pressVelocity = 0; }

private:
    bool _pressed = false;
    float _pressAmount = 0, _pressVelocity = 0;
};

class Toggle;

/// Keeps at most one of the toggles that name it switched on.
class ToggleGroup : public Component {
public:
    bool allowsSwitchOff = false; // whether a click on the selected toggle switches it off
    BOOST_DESCRIBE_CLASS(ToggleGroup, (Component), (allowsSwitchOff), (), ())

private:
    friend class Toggle;
    Ref<Toggle> _selected;
};

/// A button that switches between on and off with each click.
class Toggle : public Button {
public:
    Ref<SceneObject> checkmark; // active while the toggle is on
    Ref<ToggleGroup> group;     // optional
    Event<bool> Changed;

    bool on() const { return _on; }
    /// Raises `Changed` if the value changes.
    void Set(bool on);
    void SetSilently(bool on);

    void Click() override;
    BOOST_DESCRIBE_CLASS(Toggle, (Button), (checkmark, group), (), (_on))

protected:
    void Created() override { SetSilently(_on); }

private:
    bool _on = false;
};

} // namespace Engine
