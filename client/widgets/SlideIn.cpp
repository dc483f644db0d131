/*
 * Takes the object's place from its first activation alone, since a slide cut short would leave it
 * elsewhere.
 */
#include "client/widgets/SlideIn.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void SlideIn::Enabled() {
    if (!_place) _place = object().position;
    KillTweens(object());
    object().position = *_place + vec3(_from, 0);
    // This ease goes a little past the place before it settles.
    Tween::To(object(), &Transform::position, *_place, 0.4, {.ease = Ease::OutBack});
}

} // namespace Korvane::Client
