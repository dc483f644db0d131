#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Trails behind a target, like a critically damped spring.
class LaggingMovement : public Component {
public:
    Ref<SceneObject> target;
    float smoothTime = 0.3f;
    BOOST_DESCRIBE_CLASS(LaggingMovement, (Component), (target, smoothTime), (), ())

private:
    void Updated() override;

    vec3 _velocity{0};
};

} // namespace Korvane::Client
