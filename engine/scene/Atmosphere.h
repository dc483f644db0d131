#pragma once
#include "engine/scene/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

/// The air of a scene: what is far away takes on the fog's colour. It stands on the scene's own object, and counts
/// while that scene is the active one.
class Atmosphere : public Component {
public:
    Color ambient;
    Color fogColor{1, 1, 1, 0}; // without alpha there is no fog
    float fogStart = 0, fogEnd = 100;

    /// That of the active scene.
    static Atmosphere& Get();
    BOOST_DESCRIBE_CLASS(Atmosphere, (Component), (ambient, fogColor, fogStart, fogEnd), (), ())
};

} // namespace Engine
