#pragma once
#include "engine/stage/Camera.h"

namespace Korvane::Client {
using namespace Engine;

/// Keeps the water plane under the main camera, just large enough to fill the picture.
class LabyrinthWaterController : public Component {
    void Enabled() override;
    void Disabled() override { _drawingBegins = {}; }
    void MoveWater();

    Ref<SceneObject> _water; // has a renderer
    float _boundsPadding = 1;

    Ref<Camera> _camera;
    vec3 _bounds{1}; // the water's size at scale 1
    Subscription _drawingBegins;
    BOOST_DESCRIBE_CLASS(LabyrinthWaterController, (Component), (), (), (_water, _boundsPadding))
};

} // namespace Korvane::Client
