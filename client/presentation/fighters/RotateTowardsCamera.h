#pragma once
#include "engine/scene/SceneObject.h"

namespace Engine {
class Animator;
}

namespace Korvane::Client {
using namespace Engine;

/// Sets a model's local rotation after every frame's animation: a yaw towards the camera, blended with a look-at point
/// that timelines can set.
class RotateTowardsCamera : public Component {
public:
    /// Sets the yaw, in degrees.
    void Rotate(float angle) { _angle = angle; }
    /// At power 1 the model looks along the direction from the world position `target` to itself.
    void SetTimelineAffected(vec3 target, float power) { _lookAtTarget = target, _lookAtPower = power; }
    /// Pulls the yaw towards 0. Exactly 1 restores the authored rotation.
    void SetDisableByTimeline(float weight) { _timelineWeight = weight; }
    void SetFullyDisabled(bool disabled) { _isFullyDisabled = disabled; }
    /// Its parameter "ArriveRotationFloat" pulls the yaw towards 0 too.
    void SetAnimator(Ref<Animator> animator) { _animator = std::move(animator); }
    /// The current yaw as a rotation.
    quat RotateQuat() const;

    BOOST_DESCRIBE_CLASS(RotateTowardsCamera, (Component), (), (), (_animator))

private:
    void Created() override { _neutralRotation = object().Rotation(); }
    void LateUpdated() override;

    Ref<Animator> _animator;
    float _angle = 0, _animatorWeight = 0, _timelineWeight = 0, _lookAtPower = 0;
    vec3 _lookAtTarget{0};
    quat _neutralRotation{1, 0, 0, 0};
    bool _isFullyDisabled = false;
};

/// Spins its object in game time.
class Rotator : public Component {
public:
    vec3 speed{0}; // degrees per second about each axis
    BOOST_DESCRIBE_CLASS(Rotator, (Component), (speed), (), ())

private:
    void Updated() override;
};

} // namespace Korvane::Client
