#include "client/foundation/dialogs/overlays/SpinnerOverlay.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"
#include "engine/math/VisualRandom.h"

namespace Korvane::Client {

void SpinnerOverlay::Created() {
    Tween::By(*_icon, SubField{&Transform::angles, &vec3::z}, -360, _spinnerFullCircleDuration,
              {.ease = Ease::Linear, .loops = TweenOptions::Endless});
}

Task<> AwaitBehindSpinner(Task<> task) {
    std::optional<UiBaseDisplay> spinner;
    if (!task.done()) spinner.emplace(UiId::ShortSpinnerOverlay);
    co_await task;
}

void SpinnerOverlayWithTips::Created() {
    SetTipsText();
    SpinnerOverlay::Created();
}

void SpinnerOverlayWithTips::SetTipsText() {
    if (_tips.empty()) return;
    VisualRandom::Seed(unsigned(World::Get().realTime));
    _tipText->text = _tips[VisualRandom::Between(0, int(_tips.size()))];
}

} // namespace Korvane::Client
