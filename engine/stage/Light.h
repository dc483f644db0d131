#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

/// A point light, for shaders that include "include/Lights". A camera uses the four nearest to it.
class Light : public Component {
public:
    Color color;
    float intensity = 1;
    float range = 10; // in world units; it fades to nothing there
    BOOST_DESCRIBE_CLASS(Light, (Component), (color, intensity, range), (), ())
};

} // namespace Engine
