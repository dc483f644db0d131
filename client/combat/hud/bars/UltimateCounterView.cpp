/*
 * Shows a charge as lit dots, comparing each dot with the new charge so that just the differences
 * are animated. It also slides the whole row between its authored height and a lower one.
 */
#include "client/combat/hud/bars/UltimateCounterView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void UltimateCounterView::Created() {
    // Must be read before the first move, because MoveUp returns to it.
    _positionY = object().position.y;
    SetUltimate(0);
}

void UltimateCounterView::SetUltimate(int currentUltimate) const {
    double delay = 0;
    for (int index = 0; index < std::ssize(_points); ++index) {
        auto& dot = *_points[index];
        const bool isCharged = index < currentUltimate;
        // A dot already lit is left alone, so repeating the same charge does not replay its pulse.
        if (isCharged && dot.on()) continue;
        KillTweens(dot.object()); // also one that would light it later
        dot.object().scale = vec3(1);
        dot.Set(false);
        if (!isCharged) continue;
        const bool isLast = index + 1 == std::ssize(_points);
        Tween::To(dot.object(), &Transform::scale, vec3(_dotScaleAnimation * (isLast ? 2 : 1)),
                  isLast ? _lastDotAnimationDuration : _dotScaleAnimationDuration,
                  {.delay = delay, .loops = 2, .pingPong = true, .started = {dot, [&dot] { dot.Set(true); }}});
        // Grows for newly lit dots alone, so the first of them starts at once however many were
        // lit before.
        delay += _delayBetweenDots;
    }
}

void UltimateCounterView::MoveTo(float y) {
    KillTweens(object());
    Tween::To(object(), SubField{&Transform::position, &vec3::y}, y, _moveDownDuration);
}

} // namespace Korvane::Client
