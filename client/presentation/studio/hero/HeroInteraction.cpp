/*
 * Routes pointer events to two helpers: presses and releases to the tapper, horizontal drags to
 * the rotator. The spin then advances in `Updated`, also when no pointer event arrives.
 */
#include "client/presentation/studio/hero/HeroInteraction.h"

namespace Korvane::Client {

void HeroInteraction::Initialize() {
    // Building both helpers anew is what resets their state. They keep references to the
    // configurations in this component.
    _heroTapper.emplace(_tapConfig, _characterViewPresenter);
    _heroRotator.emplace(_rotationConfig, _characterViewPresenter);
}

bool HeroInteraction::Handles(PointerEventType type) const {
    if (type == PointerEventType::Down || type == PointerEventType::Up) return _tapConfig.AllowTapping;
    return type == PointerEventType::Drag && _rotationConfig.AllowRotating;
}

void HeroInteraction::OnPointer(PointerEventType type, const PointerEvent& event) {
    if (type == PointerEventType::Down) _heroTapper->OnPointerDown(event.position);
    if (type == PointerEventType::Up) _heroTapper->OnPointerUp(event.position);
    if (type == PointerEventType::Drag) _heroRotator->OnDrag(event.delta.x);
}

void HeroInteraction::Updated() {
    // Damping comes first, so the hero turns by the already reduced step.
    _heroRotator->ReduceVelocities();
    _heroRotator->RotateHero();
}

} // namespace Korvane::Client
