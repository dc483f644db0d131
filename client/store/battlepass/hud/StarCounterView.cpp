#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/store/battlepass/hud/BattlePassMainButtonView.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Layout.h"
#include <fmt/format.h>

namespace Korvane::Client {

void StarCounterView::InitializeInternal() {
    const int stars = State().StarCounter;
    _starCounterText->text = fmt::format("+{0}", stars);
    AimAtPassButton();
    for (int star = 0; star < stars; ++star) _sequence->PlayStarSequence(star, stars);
    AudioWrapper::Instance().PostEvent("UI_Reward");
    // Closing would also close a dialog that the player has opened above it.
    Sequence().Wait(_totalLifetime).Play({*this, [this] { Terminate(); }});
}

void StarCounterView::AimAtPassButton() {
    const auto screen = uiService().GetById(UiId::MainScreen);
    if (const auto button = screen ? screen->object().GetInChildren<BattlePassMainButtonView>(true) : nullptr) {
        auto& target = button->object();
        UpdateLayout(*target.parent()->parent());
        _destination->SetWorldPosition(target.ToWorld(vec3(target.rect().center(), 0)));
        _destination->SetActive(!target.ActiveInScene());
    }
    _sequence->SetDestination(_sequence->object().ToLocal(_destination->WorldPosition()));
}

void StarCounterView::Terminate() {
    if (object().destroyed()) return;
    UiBase::Terminate();
    _battlePassService->NotifyScoreChanged();
}

} // namespace Korvane::Client
