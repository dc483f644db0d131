#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A button on which a long press counts as hovering, also while it is not interactable. Such a press does not click.
class HoverableButton : public Button {
public:
    static constexpr float HoverDelay = 0.35f;
    Event<> HoverStarted, HoverEnded;

    bool AllowClick() const { return !_hasStartedHover; }
    void EndHover();
    void OnPointer(PointerEventType type, const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(HoverableButton, (Button), (), (), ())

private:
    void Updated() override;
    void Disabled() override;

    std::optional<double> _pressTime; // while a press lasts
    bool _hasStartedHover = false;    // until the next press
};

} // namespace Korvane::Client
