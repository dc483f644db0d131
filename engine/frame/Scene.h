#pragma once
#include "engine/scene/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

/// Stands on the object that holds all objects of one scene; that object has the scene's name, and its children are the
/// scene's root objects.
class Scene : public Component {
public:
    Color ambient;
    Color fogColor{1, 1, 1, 0}; // alpha 0: no fog
    float fogStart = 0, fogEnd = 100;
    BOOST_DESCRIBE_CLASS(Scene, (Component), (ambient, fogColor, fogStart, fogEnd), (), ())
};

} // namespace Engine
