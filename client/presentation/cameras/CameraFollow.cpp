/*
 * Moves a camera part of the way towards a target and back, driven by messages. Enabling records
 * the neutral pose, a message with a target starts FollowTarget, and one without starts
 * ReturnToNormal. Both routines advance once per frame from the pose they found at their start,
 * and disabling puts the neutral pose back at once.
 */
#include "client/presentation/cameras/CameraFollow.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "engine/animation/tween/Interpolator.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

void CameraFollow::Enabled() {
    _subscription = _messenger->Subscribe<SetCameraFollowTargetMessage>(
        [this](const auto& message) { SetNewFollowTarget(message); });
    // Taken anew at each enabling and relative to the parent, so it still fits if the parent
    // moves.
    _neutralPosition = object().position;
    _neutralRotation = object().Rotation();
}

void CameraFollow::Disabled() {
    _subscription = {};
    // Stopped before the reset, so that no routine moves the camera away from the neutral pose
    // again.
    StopAll();
    object().position = _neutralPosition;
    object().SetRotation(_neutralRotation);
}

void CameraFollow::SetNewFollowTarget(const SetCameraFollowTargetMessage& message) {
    if (!running()) return;
    if (_target) StopAll(); // a return that is under way goes on
    _target = message.Target;
    Start(_target ? FollowTarget(1) : ReturnToNormal());
}

static float NextProgress(float progress, float duration) {
    // A duration of 0 or less finishes in one step and avoids the division. A 0.02 s frame of a
    // 0.5 s move adds 0.04.
    return duration > 0 ? Clamp01(progress + World::Get().deltaTime / duration) : 1;
}

Routine CameraFollow::FollowTarget(float power) {
    auto& camera = object();
    const auto start = camera.WorldPose();
    // The path is computed in world space, so the neutral x is converted; without a parent the two
    // are the same.
    const float neutralX = camera.parent() ? camera.parent()->ToWorld(_neutralPosition).x : _neutralPosition.x;
    // The first step runs at once, before any wait. The target is tested again after each frame,
    // so the routine ends if it disappears.
    for (float progress = 0; _target && progress < 1; co_await NextFrame()) {
        progress = NextProgress(progress, _targetingTime);
        const float eased = _targetingCurve.At(progress);
        const vec3 target = _target->WorldPosition();
        // Aims at the target's spot at height 0, whatever the target's own height. It is read each
        // frame, so a moving target is tracked.
        const quat look = LookRotation(vec3(target.x, 0, target.z) - camera.WorldPosition());
        camera.SetWorldRotation(
            Blend(start.rotation, Lerp(start.rotation, look, _scaledRotationalMovement * power), eased));
        // Sideways the camera heads for its neutral x, not the target's. Height and depth cover
        // only a share of the way: from y 4 to a target at y 1, a factor of 0.5 ends at 2.5.
        const vec3 end(neutralX, Lerp(start.position.y, target.y, power * _scaledTransationalYMovement),
                       Lerp(start.position.z, target.z, power * _scaledTransationalXMovement));
        // Unclamped, so a curve that rises above 1 can overshoot the end point.
        camera.SetWorldPosition(LerpUnclamped(start.position, end, eased));
    }
}

Routine CameraFollow::ReturnToNormal() {
    auto& camera = object();
    // Works in local space, unlike FollowTarget, because the neutral pose was recorded there.
    const vec3 startPosition = camera.position;
    const quat startRotation = camera.Rotation();
    for (float progress = 0; progress < 1; co_await NextFrame()) {
        progress = NextProgress(progress, _recenterTime);
        camera.SetRotation(LerpUnclamped(startRotation, _neutralRotation, _recenterCurve.At(progress)));
        camera.position = LerpUnclamped(startPosition, _neutralPosition, _targetingCurve.At(progress));
    }
}

void CameraFollowBehaviour::Started() {
    // When inactive it sends no target, which makes CameraFollow return to its neutral pose.
    PublishFromAnimation(SetCameraFollowTargetMessage(_active ? _target : nullptr));
}

} // namespace Korvane::Client
