#pragma once
#include "client/presentation/cameras/CameraMessages.h"
#include "engine/animation/timeline/Timeline.h"
#include "engine/math/Curve.h"

namespace Korvane::Client {
using namespace Engine;
class ITinyMessengerService;

/// Leans its camera towards the target of a `SetCameraFollowTargetMessage`, and back. When disabled it is put back at
/// once.
class CameraFollow : public Component {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    void SetNewFollowTarget(const SetCameraFollowTargetMessage& message);
    BOOST_DESCRIBE_CLASS(CameraFollow, (Component), (), (),
                         (_scaledRotationalMovement, _scaledTransationalXMovement, _scaledTransationalYMovement,
                          _targetingTime, _targetingCurve, _recenterTime, _recenterCurve))

protected:
    void Enabled() override;
    void Disabled() override;

private:
    Routine FollowTarget(float power);
    Routine ReturnToNormal();

    // How far it goes, from 0 to 1: turning towards the target, moving towards its depth, and towards its height.
    float _scaledRotationalMovement = 0, _scaledTransationalXMovement = 0, _scaledTransationalYMovement = 0;
    float _targetingTime = 0, _recenterTime = 0; // in seconds
    Curve _targetingCurve, _recenterCurve;

    vec3 _neutralPosition{0}; // the neutral pose is local, for the rig moves from room to room
    quat _neutralRotation{1, 0, 0, 0};
    Ref<SceneObject> _target;
    ITinyMessengerService* _messenger = nullptr;
    Subscription _subscription;
};

/// Sends the cameras towards the target when the clip starts, or back to neutral if it is not `_active`.
struct CameraFollowBehaviour : ClipBehaviour {
    Ref<SceneObject> _target;
    bool _active = false;
    void Started() override;
    BOOST_DESCRIBE_CLASS(CameraFollowBehaviour, (ClipBehaviour), (_active), (), ())
};

struct CameraFollowAsset : ClipAssetOf<CameraFollowBehaviour> {
    Exposed<> target;
    void Prepare(CameraFollowBehaviour& copy, const ClipContext& context) const override {
        copy._target = context.Resolve(target);
    }
    BOOST_DESCRIBE_CLASS(CameraFollowAsset, (ClipAssetOf), (target), (), ())
};

} // namespace Korvane::Client
