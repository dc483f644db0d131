#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// A repeating background that follows scrolled content sideways at a fraction of its speed. It stays within one period
/// to the left of its anchor, so it must be a period wider than the screen.
class ParallaxLayer : public Component {
public:
    BOOST_DESCRIBE_CLASS(ParallaxLayer, (Component), (), (), (_content, _speed, _period))

private:
    void LateUpdated() override {
        const float offset = _content->position.x * _speed;
        object().position.x = offset - std::ceil(offset / _period) * _period;
    }

    Ref<SceneObject> _content;
    float _speed = 0.5f, _period = 1600;
};

} // namespace Korvane::Client
