#pragma once
#include "engine/math/Curve.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Runs the `Light` on its object through a curve again and again, each time at another speed.
class FlickeringLight : public Component {
public:
    BOOST_DESCRIBE_CLASS(FlickeringLight, (Component), (), (), (_curve, _color, _speedMin, _speedMax, _maxIntensity))

private:
    void Enabled() override { Start(Flicker()); }
    void Disabled() override { StopAll(); }
    Routine Flicker();

    Curve _curve;                       // brightness over one cycle, both from 0 to 1
    ColorGradient _color;               // by brightness
    float _speedMin = 0, _speedMax = 0; // seconds for one cycle; 0: one frame
    float _maxIntensity = 0;
};

} // namespace Korvane::Client
