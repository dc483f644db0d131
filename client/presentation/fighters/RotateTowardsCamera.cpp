/*
 * Turns a model after its animation, and spins objects at a steady speed.
 */
#include "client/presentation/fighters/RotateTowardsCamera.h"
#include "engine/animation/animator/Animator.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

// The stronger weight wins; they are not added. An angle of 40 with weights 0.25 and 0.5 gives a
// yaw of 20 degrees.
quat RotateTowardsCamera::RotateQuat() const {
    return FromAngles({0, Lerp(_angle, 0, std::max(_timelineWeight, _animatorWeight)), 0});
}

void RotateTowardsCamera::LateUpdated() {
    static const std::string ArriveRotation = "ArriveRotationFloat";
    if (_isFullyDisabled) return;
    if (_timelineWeight == 1) return object().SetRotation(_neutralRotation);
    _animatorWeight = _animator ? _animator->GetFloat(ArriveRotation) : 0;
    // A zero vector has no direction to look along, so the rotation then stays as it is.
    const vec3 direction = object().WorldPosition() - _lookAtTarget;
    if (direction != vec3(0)) object().SetRotation(Lerp(RotateQuat(), LookRotation(direction), _lookAtPower));
}

void Rotator::Updated() { object().SetRotation(object().Rotation() * FromAngles(speed * World::Get().deltaTime)); }

} // namespace Korvane::Client
