/*
 * Frames a character for a portrait using the data of its view. Attaching a model resets the
 * camera, rotates this object and schedules one `Aim` for the next time drawing begins, which
 * points the camera at a joint and sets its distance.
 */
#include "client/presentation/studio/manipulators/PhotoStudioModelCharacterViewPortraitSetup.h"
#include "client/foundation/log/ILog.h"
#include "client/presentation/fighters/CharacterView.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void PhotoStudioModelCharacterViewPortraitSetup::Initialize() {
    const auto& camera = _camera->Camera().object();
    // Kept as the starting pose for each model.
    _cameraOriginPosition = camera.position;
    _cameraOriginAngles = camera.angles;
}

void PhotoStudioModelCharacterViewPortraitSetup::OnModelAttached(Component& model) {
    // Drops an aim still waiting for the previous model.
    _pendingAim = {};
    auto& camera = _camera->Camera().object();
    // `Aim` moves the camera from where it stands, so without this reset each portrait would
    // depend on the one before.
    camera.position = _cameraOriginPosition;
    camera.angles = _cameraOriginAngles;

    const auto* view = dynamic_cast<const CharacterView*>(&model);
    if (!view) return Log::Instance().Warning("Trying to manipulate a non-CharacterView object");
    const auto& portrait = view->Data().PhotoStudioData.PortraitData;
    object().angles = portrait.Rotation;
    const auto focalPoint = portrait.LookAtJoint ? portrait.LookAtJoint : view->object().Find(_fallbackJointName);
    _pendingAim = World::Get().DrawingBegins.Subscribe(
        [this, focalPoint, distance = portrait.CameraDistance] { Aim(focalPoint, distance); });
}

void PhotoStudioModelCharacterViewPortraitSetup::Aim(const Ref<SceneObject>& focalPoint, float distance) {
    // The joint may not have been found, or may have been destroyed while the aim was waiting.
    if (focalPoint && !focalPoint->destroyed()) {
        const vec3 point = focalPoint->WorldPosition();
        _camera->LookAt(point);
        _camera->MoveToDistanceOf(point, distance);
    }
    // Ends the subscription, so the aim happens once. It stays last because `focalPoint` refers to
    // the lambda's capture, which may go with it.
    _pendingAim = {};
}

} // namespace Korvane::Client
