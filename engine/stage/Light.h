#pragma once
#include "engine/scene/Color.h"
#include "engine/scene/Component.h"

namespace Engine {

class Light : public Component {
public:
    Color color;
    BOOST_DESCRIBE_CLASS(Light, (Component), (color), (), ())
};

} // namespace Engine
