/*
 * Copies a camera from the template, sets its pose and lens, and keeps it until the view is
 * released. The view's object then goes first and the camera some seconds later.
 */
#include "client/tutorial/views/stage/FtueVirtualCameraView.h"
#include "client/tutorial/ObjectTagService.h"

namespace Korvane::Client {

static constexpr double ReleasedCameraSeconds = 5;

void FtueVirtualCameraView::OnExecute() {
    const auto& behaviour = Behaviour();
    _virtualCamera = behaviour.UseTransform ? Copy(*_virtualCameraTemplate) : CreateCameraAtTarget();
    if (behaviour.UseTransform)
        _virtualCamera->object().SetWorldPose({behaviour.Position, FromAngles(behaviour.Rotation)});
    // The whole lens is copied before `Fov` is set; the other way round the copy would overwrite
    // it.
    if (const auto main = Camera::Main()) _virtualCamera->lens = main->lens; // the map's planes are not the battle's
    if (behaviour.UseFov) _virtualCamera->lens.fieldOfView = behaviour.Fov;
    GoToNextBehaviour();
}

VirtualCamera& FtueVirtualCameraView::CreateCameraAtTarget() const {
    const auto main = Camera::Main();
    if (!main) throw ArgumentNullException("main");
    auto& target = GetObjectByTag(Behaviour().ObjectTag);
    auto& camera = Copy(*_virtualCameraTemplate, target);
    auto& rig = camera.object();
    camera.lookAt = target;
    // The rotation comes first, since the step back goes along Forward: from z = 10, facing +z, a
    // distance of 4 leads to z = 6.
    rig.SetWorldRotation(main->object().WorldRotation());
    rig.SetWorldPosition(rig.WorldPosition() - rig.Forward() * Behaviour().Distance);
    return camera;
}

void FtueVirtualCameraView::OnExit() {
    if (!_virtualCamera) throw ArgumentNullException("_virtualCamera");
    Release();
    GoToNextBehaviour();
}

void FtueVirtualCameraView::Release() {
    object().Destroy();
    // The callback holds this copy and not `this`, as the view is gone by the time it runs.
    const auto camera = _virtualCamera;
    // Release can be called before a camera was made, and then only the view goes; OnExit treats
    // that case as an error.
    if (!camera) return;
    camera->SetEnabled(false);
    StartDestroyingObject({*camera, [camera] { camera->object().Destroy(); }}, ReleasedCameraSeconds);
}

} // namespace Korvane::Client
