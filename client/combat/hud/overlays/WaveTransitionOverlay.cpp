/*
 * Moves a covering panel in to x = 0 and out to the left with one shared slide. _isCovering tells
 * a first Show from a repeated one and also selects the easing, so it has to be set before SlideTo
 * runs.
 */
#include "client/combat/hud/overlays/WaveTransitionOverlay.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void WaveTransitionOverlay::Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    constexpr float CenterPositionX = 0;
    UiBase::Show(transitionMode, std::move(onDone));
    if (std::exchange(_isCovering, true)) return; // it has only become the topmost element again
    SlideTo(CenterPositionX);
    AudioWrapper::Instance().PostEvent("UI_Wind");
}

void WaveTransitionOverlay::Hide(std::optional<UiTransitionMode>, Callback onDone) {
    constexpr float OutPositionX = -4012;
    _isCovering = false;
    SlideTo(OutPositionX, {*this, [this, onDone = std::move(onDone)] {
                               // Runs only once the panel is out. Restoring the initial position
                               // lets the next Show slide in from the starting side again.
                               object().SetActive(false);
                               _scrollTransform->position = _initialPosition;
                               onDone();
                           }});
}

void WaveTransitionOverlay::SlideTo(float x, Callback completed) {
    // A Show during a Hide, or the reverse, would otherwise leave two tweens pulling at the same
    // x.
    KillTweens(*_scrollTransform);
    Tween::To(*_scrollTransform, SubField{&Transform::position, &vec3::x}, x, _tweenSpeed,
              {.ease = _isCovering ? Ease::OutCubic : Ease::InOutSine, .completed = std::move(completed)});
}

} // namespace Korvane::Client
