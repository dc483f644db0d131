/*
 * Keeps two decaying values: the current spin step and a sum of recent steps. `OnDrag` feeds both,
 * and the per-frame calls damp them and turn the hero. When the sum grows large enough, the dizzy
 * animation is triggered.
 */
#include "client/presentation/studio/hero/HeroRotator.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "engine/frame/World.h"
#include <algorithm>
#include <limits>

namespace Korvane::Client {

void HeroRotator::OnDrag(float pixels) {
    constexpr float InvertRotation = -1;
    // A drag replaces the spin instead of adding to it. By default, 40 pixels give -40, which is
    // limited to -25.
    _rotationVelocity =
        std::clamp(pixels * _config.Sensitivity * InvertRotation, -_config.MaxRotationSpeed, _config.MaxRotationSpeed);
    // The sum is signed, so dragging back and forth cancels out. With steps limited to 25, a
    // threshold of 1000 takes at least 40 drags one way.
    _dizzyVelocity += _rotationVelocity;
    if (!_config.AllowDizziness || std::abs(_dizzyVelocity) < _config.DizzyVelocityThreshold) return;
    if (const auto& view = _characterViewPresenter->CharacterView())
        view->TriggerAnimation(_config.DizzyAnimationTrigger);
    _dizzyVelocity = 0;
}

void HeroRotator::ReduceVelocities() {
    constexpr float NoSpeedLimit = std::numeric_limits<float>::infinity();
    const float seconds = World::Get().deltaTime;
    _rotationVelocity = SmoothDamp(_rotationVelocity, 0, _referenceVelocity, _config.Smoothing, NoSpeedLimit, seconds);
    _dizzyVelocity =
        SmoothDamp(_dizzyVelocity, 0, _dizzyReferenceVelocity, _config.DizzySpinWindow, _config.MaxDizzySpeed, seconds);
}

void HeroRotator::RotateHero() const {
    const auto& view = _characterViewPresenter->CharacterView();
    // The velocity is already a step for one frame, so it is not multiplied by the frame time.
    if (view && _rotationVelocity != 0) view->object().Rotate({0, 1, 0}, _rotationVelocity);
}

} // namespace Korvane::Client
