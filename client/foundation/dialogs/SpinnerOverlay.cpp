#include "client/foundation/dialogs/SpinnerOverlay.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Chance.h"

namespace Korvane::Client {

void SpinnerOverlay::Created() {
    Tween::By(*_icon, Part{&Transform::angles, &vec3::z}, -360, _spinnerFullCircleDuration,
              {.ease = Ease::Linear, .loops = TweenOptions::Endless});
}

void SpinnerOverlayWithTips::Created() {
    if (!_tips.empty()) _tipText->text = _tips[Chance::Between(0, int(_tips.size()))];
    SpinnerOverlay::Created();
}

} // namespace Korvane::Client
