#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {
class Renderer;
}

namespace Korvane::Client {
using namespace Engine;

/// Gives the renderers of one card its brightness, its greyness and the corners of its window, for the card shaders.
class SetInstancedCardProperties : public Component {
public:
    /// From now on the renderers follow the markers before each frame is drawn.
    void Initialize(std::vector<Ref<Renderer>> renderers);
    /// Writes all values now.
    void SetProperties();
    /// The renderers get these at the next `SetProperties`, or with `_update` before the next frame is drawn.
    void SetCardState(float brightness, float grayscale) { _cardBrightness = brightness, _cardGrayscale = grayscale; }

    BOOST_DESCRIBE_CLASS(SetInstancedCardProperties, (Component), (), (),
                         (_update, _markerLeft, _markerRight, _cardBrightness, _cardGrayscale))

private:
    void WriteCardState() const;
    void WriteMarkers() const;

    std::vector<Ref<Renderer>> _renderers;
    bool _update = false;
    Ref<SceneObject> _markerLeft, _markerRight; // the window's lower left and upper right corner
    float _cardBrightness = 1, _cardGrayscale = 0;
    Subscription _drawingBegins;
};

} // namespace Korvane::Client
