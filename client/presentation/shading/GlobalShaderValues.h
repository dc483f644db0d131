#pragma once
#include "engine/scene/SceneObject.h"

/// Components that each write a few global shader values, for the shaders of `shaders/Korvane/Scenery`.
namespace Korvane::Client {
using namespace Engine;

/// Covers what faces the object's up direction, as snow would.
class TextureController : public Component {
public:
    float amount = 0.2f; // the cover's depth
    float blend = 0.8f;  // its opacity
    BOOST_DESCRIBE_CLASS(TextureController, (Component), (amount, blend), (), ())

private:
    void Started() override;
};

/// The wind blows along the object's z axis.
class WindController : public Component {
public:
    float windStrength = 1;
    BOOST_DESCRIBE_CLASS(WindController, (Component), (windStrength), (), ())

private:
    void Enabled() override;
};

/// The sun stands where the object does.
class SunShader : public Component {
    void Updated() override;
    BOOST_DESCRIBE_CLASS(SunShader, (Component), (), (), ())
};

/// Tells shaders where the ground, its object's renderer, lies, so that they can look up its colour.
class BlendBounds : public Component {
    void Started() override;
    BOOST_DESCRIBE_CLASS(BlendBounds, (Component), (), (), ())
};

} // namespace Korvane::Client
