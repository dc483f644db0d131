/*
 * Decides on release whether a press was a tap: it must be short and end near its start. Accepted
 * taps first count towards a series, then may play the single-tap animation unless a cooldown is
 * running. Both animations share that one cooldown.
 */
#include "client/presentation/studio/hero/HeroTapTrigger.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include <glm/geometric.hpp>

namespace Korvane::Client {

constexpr float ScreenFraction = 60;

static float SquaredLength(vec2 vector) { return glm::dot(vector, vector); }

// The threshold is a squared length, which spares a square root in `OnPointerUp`. A 1920 by 1080
// screen gives 4852800 / 60 = 80880, so a tap may move about 284 pixels.
HeroTapTrigger::HeroTapTrigger(const HeroTapConfiguration& config, Ref<PhotoStudioCharacterViewPresenter> presenter)
    : _config(config), _characterViewPresenter(std::move(presenter)),
      _dragThreshold(SquaredLength(Screen::Get().size()) / ScreenFraction) {}

void HeroTapTrigger::OnPointerDown(vec2 position) {
    _pointerDownTime = Input::Get().time;
    _pointerDownPosition = position;
}

void HeroTapTrigger::OnPointerUp(vec2 position) {
    const double now = Input::Get().time;
    if (now - _pointerDownTime > _config.ClickTimeThreshold) return;
    if (SquaredLength(position - _pointerDownPosition) > _dragThreshold) return;
    // The series is handled first: when it completes, its cooldown stops the single-tap animation
    // on the next line.
    if (_config.AllowMultiTapping) HandleMultiClick(now);
    if (now >= _nextAnimationTime) Trigger(_config.TapAnimationTrigger, now + _config.TapAnimationCooldown);
}

void HeroTapTrigger::HandleMultiClick(double now) {
    const bool continuesSeries = now - _lastTap <= _config.MultiTapWindow;
    // By default, six quick taps count 0, 1, 2, 3, 4, 5, and the sixth completes the series. The
    // seventh starts again at 0, as does a tap after too long a pause.
    _multiClickCounter = continuesSeries && _multiClickCounter < _config.MultiTapThreshold ? _multiClickCounter + 1 : 0;
    _lastTap = now;
    if (_multiClickCounter < _config.MultiTapThreshold) return;
    // An earlier tap of the series may have left this trigger set, and it should not play as well.
    if (const auto& view = _characterViewPresenter->CharacterView())
        view->ResetAnimationTrigger(_config.TapAnimationTrigger);
    Trigger(_config.MultiTapAnimationTrigger, now + _config.MultiTapAnimationCooldown);
}

void HeroTapTrigger::Trigger(const std::string& animation, double cooldownEnd) {
    if (const auto& view = _characterViewPresenter->CharacterView()) view->TriggerAnimation(animation);
    // The cooldown starts even if there is no hero to animate.
    _nextAnimationTime = cooldownEnd;
}

} // namespace Korvane::Client
