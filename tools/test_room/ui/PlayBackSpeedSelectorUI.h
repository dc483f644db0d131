#pragma once
#include "engine/ui/controls/Slider.h"

namespace Korvane::Tools {
using namespace Engine;

/// Ramps the world's time scale to one of a few speeds. It returns to 1 when this component is disabled, so keep it
/// outside a canvas that can be hidden.
class PlayBackSpeedSelectorUI : public Component {
public:
    BOOST_DESCRIBE_CLASS(PlayBackSpeedSelectorUI, (Component), (), (), (_slider, _text, _speeds))

private:
    void Created() override { InitializeSlider(); }
    void Disabled() override;
    void InitializeSlider();
    void SetTimeScale(float sliderValue);
    Routine SetTimeScaleFlow(float end);

    Ref<Slider> _slider;
    Ref<Label> _text;
    std::vector<float> _speeds;
    int _position = 0; // in `_speeds`
};

} // namespace Korvane::Tools
