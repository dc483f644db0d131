/*
 * Shows the gesture by two means that run side by side: Follow puts `_point` on the target
 * whenever drawing begins, while the Idle routine animates the hand and the ring below that point.
 * They meet in `_dragProgress`, which Drag raises from 0 to 1 and Follow turns into a place
 * between the two targets. OnExecute and OnExit call StopMoving before they start a routine, so
 * that one gesture or fade runs at a time.
 */
#include "client/tutorial/views/guides/FtuePointingIndicatorView.h"
#include "client/tutorial/ObjectTagService.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

static constexpr double HandTravelSeconds = 0.65, HandTapSeconds = 0.425, HandDragSeconds = 0.75, HandFadeSeconds = 0.2;
static constexpr float DistantHandScale = 0.5f, RingStartScale = 0.3f;

void FtuePointingIndicatorView::Created() {
    _arrowImage->SetActive(false);
    _tapImage->alpha = 0;
    Listen(World::Get().DrawingBegins, [this] { Follow(); });
}

void FtuePointingIndicatorView::OnExecute() {
    const auto& behaviour = Behaviour();
    const FtueTarget target(GetObjectByTag(behaviour.ObjectTag), behaviour.PositionOffset);
    _willMove = FtueTarget::HasSecondObject(behaviour);
    // Without a second object both ends are the same, and Follow stays on it whatever the
    // progress.
    _goToTarget = _willMove ? FtueTarget(GetObjectByTag(behaviour.ObjectToMoveTag), behaviour.PositionOffset) : target;
    _target = target;
    StopMoving();
    _arrowImage->SetActive(false);
    Start(Idle(behaviour.WaitAmount));
    GoToNextBehaviour();
}

void FtuePointingIndicatorView::OnExit() {
    StopMoving();
    // Follow now leaves the point where it is, so the hand fades out on the spot.
    _target = _goToTarget = std::nullopt;
    if (_arrowImage->active()) Start(Disappear()); // a show that follows stops it
    GoToNextBehaviour();
}

void FtuePointingIndicatorView::Follow() {
    if (!_target) return;
    const vec2 from = _target->RectIn(object()).center(), to = _goToTarget->RectIn(object()).center();
    _point->position = vec3(Lerp(from, to, _dragProgress), 0);
    // Takes the lower end of the path, so that the hand doesn't flip during a drag. With that end
    // at -300, the bottom at -500 and `_roomBelow` at 250, the room is 200 and the point is
    // mirrored.
    const bool hasRoomBelow = std::min(from.y, to.y) - object().rect().min.y > _roomBelow;
    _point->scale.y = hasRoomBelow ? 1 : -1;
}

void FtuePointingIndicatorView::StopMoving() {
    // Stopping the routines isn't enough, since tweens already begun run on without them. The ring
    // is hidden by hand, as its killed tween would leave it half faded.
    StopAll();
    KillTweens(*this);
    KillTweens(*_arrowImage);
    KillTweens(*_tapImage);
    _tapImage->alpha = 0;
}

// ---- the gesture

Routine FtuePointingIndicatorView::Idle(double delay) {
    co_await Seconds{delay};
    _arrowImage->SetActive(true);
    // Runs until StopAll ends it. A round with a tap takes 0.65 + 0.425 + 0.65 = 1.725 seconds.
    for (;;) {
        co_await Enter();
        co_await (_willMove ? Drag() : Tap());
        Tween::To(*_arrowImage, &Transform::position, _endOffset, HandTravelSeconds, {.ease = _animationOutCurve});
        Vanish(HandTravelSeconds);
        // Tweens don't hold up the routine, so it waits as long as they take; otherwise Enter
        // would cut the exit short.
        co_await Seconds{HandTravelSeconds};
    }
}

Routine FtuePointingIndicatorView::Enter() {
    auto& hand = *_arrowImage;
    KillTweens(hand);
    // Takes the point back to the first object while the hand is invisible.
    _dragProgress = 0;
    hand.angles = vec3(0);
    hand.position = _endOffset;
    hand.scale = vec3(DistantHandScale);
    hand.alpha = 0;
    Tween::To(hand, &Transform::position, _handOffset, HandTravelSeconds, {.ease = _animationInCurve});
    Tween::To(hand, &Transform::scale, vec3(1), HandTravelSeconds, {.ease = _animationInCurve});
    Tween::To(hand, &SceneObject::alpha, 1, HandTravelSeconds, {.ease = _animationInCurve});
    co_await Seconds{HandTravelSeconds};
}

Routine FtuePointingIndicatorView::Tap() {
    Tween::To(*_arrowImage, &Transform::angles, _tapRotateAmount, HandTapSeconds, {.ease = _animationTapCurve});
    SpreadRing();
    co_await Seconds{HandTapSeconds};
}

// The steps overlap. The drag starts at 0.425 seconds and ends at 1.175; the hand begins to lift
// at 0.85, while still on its way, and is upright at 1.275, when the routine ends.
Routine FtuePointingIndicatorView::Drag() {
    Tween::To(*_arrowImage, &Transform::angles, _tapRotateAmount, HandTapSeconds / 2, {.ease = _animationPauseCurve});
    SpreadRing();
    co_await Seconds{HandTapSeconds};
    Tween::To(*this, &FtuePointingIndicatorView::_dragProgress, 1, HandDragSeconds, {.ease = Ease::InOutSine});
    co_await Seconds{HandTapSeconds};
    Tween::To(*_arrowImage, &Transform::angles, vec3(0), HandTapSeconds, {.ease = _animationPauseCurve});
    co_await Seconds{HandTapSeconds};
}

void FtuePointingIndicatorView::SpreadRing() {
    _tapImage->alpha = 1;
    _tapImage->scale = vec3(RingStartScale);
    Tween::To(*_tapImage, &Transform::scale, vec3(1), HandTapSeconds, {.ease = Ease::OutCubic});
    Tween::To(*_tapImage, &SceneObject::alpha, 0, HandTapSeconds, {.ease = Ease::InCubic});
}

void FtuePointingIndicatorView::Vanish(double seconds) {
    Tween::To(*_arrowImage, &Transform::scale, vec3(DistantHandScale), seconds, {.ease = _animationOutCurve});
    Tween::To(*_arrowImage, &SceneObject::alpha, 0, seconds, {.ease = _animationOutCurve});
}

Routine FtuePointingIndicatorView::Disappear() {
    Vanish(HandFadeSeconds);
    co_await Seconds{HandFadeSeconds};
    co_await EndOfFrame();
    object().Destroy();
}

} // namespace Korvane::Client
