#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

/// A scene's ambient light and distance fog. Attached to the scene's own object; applies while that scene is active.
class Atmosphere : public Component {
public:
    Color ambient;
    Color fogColor{1, 1, 1, 0}; // alpha 0 disables fog
    float fogStart = 0, fogEnd = 100;

    /// The active scene's atmosphere, created if missing.
    static Atmosphere& Get();
    BOOST_DESCRIBE_CLASS(Atmosphere, (Component), (ambient, fogColor, fogStart, fogEnd), (), ())
};

} // namespace Engine
