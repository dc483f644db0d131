#pragma once
#include "client/tutorial/FtueBehaviour.h"
#include "client/tutorial/views/FtueTarget.h"
#include "engine/animation/Ease.h"

namespace Korvane::Client {

/// The hand. After `WaitAmount` seconds it taps an object, or drags from it to a second one, again and again until it
/// is hidden. The tutorial advances at once.
class FtuePointingIndicatorView : public FtueViewBehaviourBase {
public:
    FtuePointingIndicatorView() : FtueViewBehaviourBase({FtueStepBehaviourType::ShowPointingIndication}) {}
    BOOST_DESCRIBE_CLASS(FtuePointingIndicatorView, (FtueViewBehaviourBase), (), (),
                         (_point, _arrowImage, _tapImage, _tapRotateAmount, _handOffset, _endOffset, _roomBelow,
                          _animationInCurve, _animationOutCurve, _animationPauseCurve, _animationTapCurve))

private:
    void Created() override;
    void OnExecute() override;
    void OnExit() override;
    void Follow();
    void StopMoving();

    Routine Idle(double delay);
    Routine Enter();
    Routine Tap();
    Routine Drag();
    void Vanish(double seconds);
    void SpreadRing();
    Routine Disappear();

    Ref<SceneObject> _point; // what the hand points at; the parent of the hand and the ring
    Ref<SceneObject> _arrowImage, _tapImage;
    vec3 _tapRotateAmount{0};           // the hand's angles while it presses
    vec3 _handOffset{0}, _endOffset{0}; // where it points from, and where it enters and leaves
    float _roomBelow = 0;               // with less room below its target, the hand comes from above
    Ease _animationInCurve = DefaultEase, _animationOutCurve = DefaultEase, _animationPauseCurve = DefaultEase,
         _animationTapCurve = DefaultEase;

    std::optional<FtueTarget> _target, _goToTarget; // none while it is hidden
    bool _willMove = false;
    float _dragProgress = 0;
};

} // namespace Korvane::Client
