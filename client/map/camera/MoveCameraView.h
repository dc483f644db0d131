#pragma once
#include "client/map/camera/LabyrinthCameraView.h"
#include "engine/math/Math.h"
#include <map>
#include <optional>

namespace Korvane::Client {
class IInputHandler;

/// Pans the map with one finger and zooms it with two, and tells the service which ground is visible. Panning moves the
/// rig of `MovableCamera`; zooming moves that camera along the rig's z axis.
class MoveCameraView : public LabyrinthCameraView {
public:
    static constexpr const char* CameraInputHitLayer = "CameraInputHit";        // the ground
    static constexpr const char* CameraBoundariesHitLayer = "CameraBoundaries"; // the rig stays above it
    static constexpr float MovementThreshold = 0.1f, ZoomThreshold = 0.001f;

    void Construct(IInputHandler& inputHandler) { _inputHandler = &inputHandler; }
    BOOST_DESCRIBE_CLASS(MoveCameraView, (LabyrinthCameraView), (), (), ())

private:
    void Created() override;
    void LateUpdated() override;

    void EndGesture() { _grabbedPoint.reset(), _pinchDistance.reset(), _fingerStarts.clear(); }
    bool HasMovedFinger();
    bool CanMove() const;
    void Move(vec2 finger);
    void Zoom(vec2 first, vec2 second);
    std::optional<vec3> GroundPoint(vec2 pixel) const;
    std::optional<float> GroundDistance(vec2 first, vec2 second) const;
    void CheckViewPortCorners();

    IInputHandler* _inputHandler = nullptr;
    std::optional<vec3> _grabbedPoint;   // on the ground; it stays under the finger
    std::optional<float> _pinchDistance; // on the ground, after the last frame's step
    std::map<int, vec2> _fingerStarts;   // in pixels
    bool _isPinched = false;             // since a finger last landed

    struct Viewport {
        vec3 cameraPosition;
        vec2 pixels;
        bool operator==(const Viewport&) const = default;
    };
    Viewport CurrentViewport() const;
    std::optional<Viewport> _reportedViewport; // absent until the camera has first come to rest
};

} // namespace Korvane::Client
