/*
 * Flies one shared icon between two points. The timeline drives the progress, `LateUpdated` turns
 * that into a position, and the end of the timeline runs the callback.
 */
#include "client/combat/hud/moves/MoveAbilityTypeIconComponent.h"

namespace Korvane::Client {

void MoveAbilityTypeIconComponent::Created() {
    Listen(_playableDirector->Stopped, [this](auto&) {
        if (object().destroyed()) return;
        _flyingIcon->SetActive(false);
        std::exchange(_onComplete, {})();
    });
}

void MoveAbilityTypeIconComponent::MoveIcon(std::shared_ptr<const Sprite> icon, vec3 from, vec3 to,
                                            Callback onComplete) {
    // Has to come before the fields change, so that an interrupted flight runs its own callback
    // and not the new one.
    _playableDirector->Stop();
    _flyingIconSprite->sprite = std::move(icon);
    _flyingIcon->SetActive(true);
    _moveFrom = object().ToLocal(from);
    _moveTo = object().ToLocal(to);
    _onComplete = std::move(onComplete);
    _playableDirector->Play();
}

void MoveAbilityTypeIconComponent::LateUpdated() {
    if (!_playableDirector->playing()) return;
    // The factor 4p(1 - p) is 0 at both ends and 1 halfway; at a progress of 0.25 the icon is 0.75
    // of the arc's width off the straight line.
    const float bend = std::copysign(_arcWidth, _moveFrom.x - _moveTo.x) * 4 * _progress * (1 - _progress);
    _flyingIcon->SetLocalPosition(glm::mix(_moveFrom, _moveTo, _progress) + vec3(bend, 0, 0));
}

} // namespace Korvane::Client
