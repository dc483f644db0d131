#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// Fades an object out as the main camera comes close, for things that are sized for the view of the whole map. While
/// it is invisible the object is inactive, so its buttons take no taps.
class CameraDistanceFade : public Component {
    void LateUpdated() override;

    Ref<SceneObject> _target;
    float _hiddenDepth = 0, _visibleDepth = 1; // of this object in the camera's view
    Ref<Camera> _camera;
    BOOST_DESCRIBE_CLASS(CameraDistanceFade, (Component), (), (), (_target, _hiddenDepth, _visibleDepth))
};

} // namespace Korvane::Client
