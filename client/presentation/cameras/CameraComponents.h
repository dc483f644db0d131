#pragma once
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {
using namespace Engine;

/// Keeps its object turned towards the camera that was the main one when it started.
class LookAtCamera : public Component {
    void Started() override { _currentCamera = Camera::Main(); }
    void Updated() override;
    Ref<Camera> _currentCamera;
    BOOST_DESCRIBE_CLASS(LookAtCamera, (Component), (), (), ())
};

/// Draws the screens over a scene, by putting the UI camera on the stack of the scene's camera.
class UiCameraStacker : public Component {
    void Created() override;
    Ref<Camera> _camera; // default: the one on this object
    BOOST_DESCRIBE_CLASS(UiCameraStacker, (Component), (), (), (_camera))
};

/// Gives a virtual camera the same horizontal field of view at every shape of the screen.
class VerticalAspect : public Component {
public:
    static float CalculateVerticalFoV(float hFoVInDeg, float aspectRatio);
    void SetFieldsOfView(float horizontal, float minVertical) {
        _horizontalFOV = horizontal;
        _minVerticalFOV = minVertical;
    }
    BOOST_DESCRIBE_CLASS(VerticalAspect, (Component), (), (), (_virtualCamera, _horizontalFOV, _minVerticalFOV))

private:
    void Enabled() override;
    void Updated() override { SetCameraFoV(); } // the window may be resized at any time
    void SetCameraFoV() const;

    Ref<VirtualCamera> _virtualCamera; // default: the one on this object
    float _horizontalFOV = 55.52f;     // in degrees
    float _minVerticalFOV = 0;         // screens that are wider than this allows see more to the sides
};

} // namespace Korvane::Client
