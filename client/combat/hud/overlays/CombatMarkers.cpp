/*
 * Keeps battle markers at the screen point of a world position and runs their tweens. Placement
 * happens in LateUpdated, so SetPosition and Follow only store what the next pass projects. The
 * enemy marker replays a finite pulse at each Show(true), while the ally marker starts endless
 * loops once, in Created.
 */
#include "client/combat/hud/overlays/CombatMarkers.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/objects/CameraExtensions.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

static constexpr SubField MarkerY{&Transform::position, &vec3::y};
static constexpr SubField MarkerAlpha{&Graphic::color, &Color::a};
static constexpr float FaintAlpha = 0.3f;

void ProjectedMarker::LateUpdated() {
    if (_anchor) _worldPosition = _anchor->WorldPosition();
    if (const auto camera = Camera::Main())
        object().SetLocalPosition(GetUiPosition(*camera, _worldPosition, object().parent()));
}

void EnemyTargetMarker::Show(bool state) {
    object().SetActive(state);
    if (!state) return;
    // Each angle is recorded once, at the first show, because a later show can catch a pivot in
    // the middle of its turn.
    for (auto i = _arrowStartAngles.size(); i < _arrows.size(); ++i)
        _arrowStartAngles.push_back(_arrows[i]->parent()->angles.z);
    for (std::size_t i = 0; i < _arrows.size(); ++i)
        AnimateArrow(*_arrows[i], *_arrowImages.at(i), _arrowStartAngles[i]);
    KillTweens(*_circleImage);
    _circleImage->color.a = 1;
    // With a _delay of 0.5 the ring fades from 0.95 s to 1.125 s, in step with the last fade of
    // the arrows, which starts after 0.5 + 0.45 s.
    Tween::To(*_circleImage, MarkerAlpha, FaintAlpha, _delay * 0.35, {.delay = _delay * 1.9});
    AudioWrapper::Instance().PostEvent("UI_Target_Select", object());
}

void EnemyTargetMarker::AnimateArrow(SceneObject& arrow, Image& image, float startAngle) const {
    constexpr float RestY = 40, PulseY = 60;
    constexpr SubField angle{&Transform::angles, &vec3::z};
    auto& pivot = *arrow.parent();
    for (const Tracked* target : std::initializer_list<const Tracked*>{&arrow, &pivot, &image}) KillTweens(*target);
    arrow.position.y = RestY;
    pivot.angles.z = startAngle;
    image.color.a = 1;
    Tween::To(arrow, MarkerY, PulseY, _delay);
    Tween::To(arrow, MarkerY, RestY, _delay, {.delay = _delay});
    Tween::To(pivot, angle, startAngle - 90, _delay,
              {.delay = _delay, .completed = {pivot, [&pivot, startAngle] { pivot.angles.z = startAngle; }}});
    Sequence()
        .Then(Interpolator::To(image, MarkerAlpha, FaintAlpha), _delay)
        .Then(Interpolator::To(image, MarkerAlpha, 1), _delay * 0.9)
        .Then(Interpolator::To(image, MarkerAlpha, FaintAlpha), _delay * 0.35)
        .Play();
}

void SelectedAllyMarker::Created() {
    auto& arrow = _arrowImage->object();
    TweenOptions bounce{.ease = Ease::Linear, .loops = TweenOptions::Endless, .pingPong = true};
    // Raised first, so that the bounce runs between _height above the original position and that
    // position itself.
    arrow.position.y += _height;
    Tween::To(arrow, MarkerY, arrow.position.y - _height, _speed, bounce);
    // The squash trails the bounce by 0.0525 s at the default _speed.
    bounce.delay = _speed * 0.15;
    Tween::To(arrow, SubField{&Transform::scale, &vec3::y}, _scale, _speed, bounce);
}

} // namespace Korvane::Client
