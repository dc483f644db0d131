#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// A button with one picture for on and one for off. Unlike a `Toggle`, a click does not switch it: its owner does.
class ToggleButton : public Button {
public:
    std::shared_ptr<const Sprite> ActiveState, DisabledState;

    bool IsOn() const { return _isOn; }
    void SetIsOn(bool isOn) {
        if (isOn != _isOn) SwapSprite(isOn);
        _isOn = isOn;
    }
    void SwapSprite(bool active) { image->sprite = active ? ActiveState : DisabledState; }
    BOOST_DESCRIBE_CLASS(ToggleButton, (Button), (ActiveState, DisabledState), (), (_isOn))

private:
    bool _isOn = false;
};

} // namespace Korvane::Client
