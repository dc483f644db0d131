/*
 * Loops one brightness curve over and over, with a random duration drawn for each pass, and writes
 * the light's intensity and colour once a frame.
 */
#include "client/presentation/shading/FlickeringLight.h"
#include "engine/frame/World.h"
#include "engine/math/VisualRandom.h"
#include "engine/stage/Light.h"

namespace Korvane::Client {

Routine FlickeringLight::Flicker() {
    const auto light = object().Get<Light>();
    for (;;) {
        const float seconds = VisualRandom::Between(_speedMin, _speedMax);
        for (float time = 0; time < 1;) {
            // A duration of 0 jumps straight to the end, which avoids a division by zero.
            time = seconds > 0 ? Clamp01(time + World::Get().deltaTime / seconds) : 1;
            const float brightness = _curve.At(time);
            light->intensity = brightness * _maxIntensity;
            light->color = _color.At(brightness);
            co_await NextFrame();
        }
    }
}

} // namespace Korvane::Client
