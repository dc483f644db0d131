/*
 * Animates one pooled face: it grows while moving to a place, and shrinks to nothing when it
 * leaves. Clear must come before reuse, since the other animations leave scale and colour changed.
 */
#include "client/combat/hud/turn_order/TurnOrderCharacterIcon.h"
#include "engine/animation/tween/Punch.h"

namespace Korvane::Client {

void TurnOrderCharacterIcon::Clear(const SceneObject& place) {
    // The tweens stop first, as a running one would overwrite the values set below.
    KillTweens(object());
    KillTweens(*_crossIcon);
    KillTweens(*_icon);
    object().position = place.position;
    object().scale = _crossIcon->scale = vec3(0);
    _icon->color = Color();
}

void TurnOrderCharacterIcon::Set(bool isAlly, std::shared_ptr<const Sprite> avatar) {
    _allyBackground->SetActive(isAlly);
    _enemyBackground->SetActive(!isAlly);
    _icon->sprite = std::move(avatar);
}

Tween TurnOrderCharacterIcon::MoveTo(const SceneObject& target) {
    // After Clear the scale is 0, so this also makes an entering face grow.
    Tween::To(object(), &Transform::scale, target.scale, MoveSeconds);
    return Tween::To(object(), &Transform::position, target.position, MoveSeconds);
}

Tween TurnOrderCharacterIcon::PlayDeath() {
    _crossIcon->scale = vec3(1);
    Punch(*_crossIcon, &Transform::scale, vec3(1.25f), CrossSeconds);
    Tween::To(*_icon, &Graphic::color, Color{1, 0, 0, 1}, CrossSeconds);
    // The shrinking waits for the cross and ends after 0.42 + 0.17 = 0.59 s, which makes it the
    // last tween to end.
    return PlayShrinkingAnimation(CrossSeconds);
}

Tween TurnOrderCharacterIcon::PlayShrinkingAnimation(double delay) {
    return Tween::To(object(), &Transform::scale, vec3(0), MoveSeconds, {.delay = delay});
}

} // namespace Korvane::Client
