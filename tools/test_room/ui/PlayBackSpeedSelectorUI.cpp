/*
 * Maps slider positions to entries of `_speeds` and eases the world's time scale towards the
 * chosen one. With the speeds 0.5, 1 and 2, the slider runs from 0 to 2 and starts at 1.
 */
#include "tools/test_room/ui/PlayBackSpeedSelectorUI.h"
#include "engine/frame/World.h"
#include <fmt/format.h>
#include <glm/common.hpp>

namespace Korvane::Tools {

void PlayBackSpeedSelectorUI::InitializeSlider() {
    for (int i = 0; i < std::ssize(_speeds); ++i)
        if (_speeds[i] == 1) _position = i;
    _slider->minimum = 0;
    _slider->maximum = float(std::ssize(_speeds) - 1);
    _slider->SetSilently(float(_position));
    Listen(_slider->Changed, [this](float value) { SetTimeScale(value); });
}

void PlayBackSpeedSelectorUI::SetTimeScale(float sliderValue) {
    const int position = int(std::lround(sliderValue));
    _slider->SetSilently(float(position)); // the knob snaps to the speeds
    // Dragging within the same position must not restart the ramp.
    if (std::exchange(_position, position) == position) return;
    _text->text = fmt::format("Timescale: {}x", _speeds.at(position));
    // An older ramp would keep writing its own time scale. The new one starts from the value
    // reached so far.
    StopAll();
    Start(SetTimeScaleFlow(_speeds[position]));
}

/// Takes the same number of frames at any frame rate and time scale.
Routine PlayBackSpeedSelectorUI::SetTimeScaleFlow(float end) {
    constexpr float Step = 0.75f * World::FixedStep;
    const float start = World::Get().timeScale;
    for (float t = 0; t < 1;) {
        t = Clamp01(t + Step);
        World::Get().timeScale = glm::mix(start, end, glm::smoothstep(0.f, 1.f, t));
        co_await NextFrame();
    }
}

void PlayBackSpeedSelectorUI::Disabled() {
    // The ramp has to stop first, or it could overwrite the 1.
    StopAll();
    World::Get().timeScale = 1;
}

} // namespace Korvane::Tools
