#pragma once
#include "engine/input/Pointer.h"
#include "engine/ui/Graphic.h"

namespace Engine {

/// Can be clicked. It dips under a finger, and is grey as long as it is not `interactable`: then it swallows the press
/// and nothing happens.
class Button : public PointerHandler {
public:
    bool interactable = true;
    Ref<Image> picture; // that shows its state
    Event<> Clicked;

    /// Does what a click does.
    virtual void Click() { Clicked(); }

    bool Takes(PointerKind kind) const override;
    void On(PointerKind kind, const PointerEvent& event) override;
    /// How it is drawn: what is given, moved with the finger's pressure.
    Placement Dipped(Placement at) const;
    BOOST_DESCRIBE_CLASS(Button, (PointerHandler), (interactable, picture), (), ())

protected:
    void Updated() override;
    void Disabled() override { _held = false, _depth = _speed = 0; }

private:
    bool _held = false;
    float _depth = 0, _speed = 0;
};

/// Is on or off, and changes with each click.
class Toggle : public Button {
public:
    Ref<SceneObject> mark; // seen while it is on
    Event<bool> Changed;

    bool on() const { return _on; }
    /// Tells who listens, if that changes anything.
    void Set(bool on);
    void SetSilently(bool on);

    void Click() override;
    BOOST_DESCRIBE_CLASS(Toggle, (Button), (mark), (), (_on))

protected:
    void Created() override { SetSilently(_on); }

private:
    bool _on = false;
};

} // namespace Engine
