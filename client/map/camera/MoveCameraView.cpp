/*
 * Turns touches into movement of the map camera and reports the visible ground to the service.
 * Each late update reads the current touches, decides whether they count as a pinch, then pans or
 * zooms once the real camera has settled on the movable one. Pan and zoom both measure on the
 * ground through the real camera, so each step cuts that camera to its new place before anything
 * is measured again.
 */
#include "client/map/camera/MoveCameraView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/input/IInputHandler.h"
#include "client/foundation/log/ILog.h"
#include "client/map/camera/CameraSettings.h"
#include "client/map/labyrinth/LabyrinthService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "engine/input/Pointer.h"
#include "engine/stage/Collider.h"
#include "engine/stage/VirtualCamera.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Korvane::Client {

void MoveCameraView::Created() {
    Listen(_inputHandler->OnTouchAdd, [this](auto&) {
        EndGesture();
        _isPinched = false;
    });
    Listen(_inputHandler->OnTouchRemove, [this](auto&) { EndGesture(); });
    Listen(_labyrinthService->CameraMovementFinished, [this](bool) { CheckViewPortCorners(); });
    LabyrinthCameraView::Created();
}

void MoveCameraView::LateUpdated() {
    const auto& touches = _inputHandler->CurrentTouches;
    // A finger of a pinch is no tap, even if it rests and leaves last. One that only holds the tablet blocks none. With
    // Control the mouse is both fingers of a pinch.
    if (touches.size() > 1 && (HasMovedFinger() || Input::Get().controlHeld)) _isPinched = true;
    // Written anew each frame, so it must come before `Move`, which may raise it again for a pan.
    _labyrinthService->IsInCameraMovement = _isPinched && !touches.empty();
    if (!CanMove())
        EndGesture();
    else if (touches.size() == 1)
        Move(touches[0].position);
    else if (touches.size() == 2)
        Zoom(touches[0].position, touches[1].position);
    if (_reportedViewport && _reportedViewport != CurrentViewport()) CheckViewPortCorners();
}

/// Whether a finger is no longer where it was at the gesture's start, by more than a tap allows.
bool MoveCameraView::HasMovedFinger() {
    return std::ranges::any_of(_inputHandler->CurrentTouches, [this](const Touch& touch) {
        // The first look at a finger stores its position, so its distance is 0 in that frame.
        const auto start = _fingerStarts.try_emplace(touch.finger, touch.position).first->second;
        return glm::distance(touch.position, start) > DragThreshold();
    });
}

/// Gestures are measured through the real camera, so its blend to the movable one must have ended.
bool MoveCameraView::CanMove() const {
    constexpr float Tolerance = 0.01f;
    if (_labyrinthService->IsUnlockIslandAnimation || !MovableCamera) return false;
    return object().Get<CameraBrain>()->Live() == MovableCamera &&
           glm::distance(object().WorldPosition(), MovableCamera->object().WorldPosition()) < Tolerance;
}

void MoveCameraView::Move(vec2 finger) {
    const auto hit = GroundPoint(finger);
    if (!hit) return;
    if (!_grabbedPoint) _grabbedPoint = hit;
    // With the grabbed point at x = 5 and the finger now over x = 3, the rig moves by +2, which
    // brings 5 back under the finger. Steps below the threshold aren't lost, because the grabbed
    // point stays.
    const vec3 delta = *_grabbedPoint - *hit;
    auto& rig = *MovableCamera->object().parent();
    const vec3 target = rig.WorldPosition() + delta;
    if (glm::length(delta) > MovementThreshold && CastRay({target, {0, -1, 0}}, CameraBoundariesHitLayer)) {
        rig.SetWorldPosition(target);
        CutTo(*MovableCamera);
        _labyrinthService->IsInCameraMovement = true;
    }
    _labyrinthService->CurrentIslandCameraPosition = rig.WorldPosition();
}

void MoveCameraView::Zoom(vec2 first, vec2 second) {
    const auto distance = GroundDistance(first, second);
    if (!distance) return;
    const auto& setting = _cameraSettings->GetCurrentIslandCameraSettings(*_labyrinthService);
    // The first frame of a pinch has no earlier distance and gives a step of 0. At a sensitivity
    // of 0.5, spreading from 10 to 12 gives -1, so z rises by 1.
    const float step = (_pinchDistance.value_or(*distance) - *distance) * _cameraSettings->LabyrinthZoomSensitivity;
    const float z = MovableCamera->object().position.z - step;
    // A step that would reach or pass a limit is dropped whole, not shortened.
    if (z > setting.minZoom && z < setting.maxZoom && std::abs(step) > ZoomThreshold) {
        MovableCamera->object().position = {0, 0, z};
        CutTo(*MovableCamera);
    }
    // Measured again because the cut changes how much ground lies between the same two pixels;
    // otherwise resting fingers would cause a further step.
    _pinchDistance = GroundDistance(first, second);
    AudioWrapper::Instance().PostEventArgs(
        "SetAmbienceHeightAudioEvent",
        SetAmbienceHeightAudioEventArgs{.ZoomHeight = InverseLerp(setting.minZoom, setting.maxZoom, z),
                                        .Setting = setting.id});
}

std::optional<vec3> MoveCameraView::GroundPoint(vec2 pixel) const {
    const auto hit = CastRay(_camera->ScreenRay(pixel), CameraInputHitLayer);
    return hit ? std::optional(hit->point) : std::nullopt;
}

std::optional<float> MoveCameraView::GroundDistance(vec2 first, vec2 second) const {
    const auto from = GroundPoint(first), to = GroundPoint(second);
    if (from && to) return glm::distance(*from, *to);
    Log::Instance().Warning("Touch outside of moveable area");
    return {};
}

MoveCameraView::Viewport MoveCameraView::CurrentViewport() const {
    return {object().WorldPosition(), _camera->pixelSize()};
}

void MoveCameraView::CheckViewPortCorners() {
    _reportedViewport = CurrentViewport();
    std::vector<vec3> corners;
    // The corners run around the screen's edge, so the points form an outline. One corner off the
    // ground cancels the report, and the next try waits for a changed viewport or a finished
    // camera movement.
    for (const vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)}) {
        const auto point = GroundPoint(corner * _reportedViewport->pixels);
        if (!point) return;
        corners.push_back(*point);
    }
    _labyrinthService->OnLabyrinthCameraMove(corners);
}

} // namespace Korvane::Client
