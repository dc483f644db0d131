/*
 * Shows the number of stars won and flies them to the pass button of the main screen.
 * InitializeInternal hands the view to the presenter, which gets back to it through the
 * IStarCounterView methods. PlayStarsAnimation settles the destination before it starts the
 * flights, so the stars of one run share one target.
 */
#include "client/store/battlepass/hud/StarCounterView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/store/battlepass/hud/BattlePassMainButtonView.h"
#include "engine/ui/Layout.h"
#include <algorithm>
#include <fmt/format.h>

namespace Korvane::Client {

void StarCounterView::InitializeInternal() {
    _presenter->Initialize({*this, *this}, State().StarCounter, _totalLifetime);
}

void StarCounterView::SetNumberOfStarsText(int numberOfStars) {
    _starCounterText->text = fmt::format("+{0}", numberOfStars);
}

void StarCounterView::PlayStarsAnimation(int numberOfStars) {
    constexpr int MaxStars = 100; // more look the same, and each takes time
    AimAtPassButton();
    numberOfStars = std::min(numberOfStars, MaxStars);
    // For 250 stars this starts 100 flights, numbered 0 to 99 and each told a total of 100. For 0
    // it starts none, but the sound below still plays.
    for (int star = 0; star < numberOfStars; ++star) _sequence->PlayStarSequence(star, numberOfStars);
    AudioWrapper::Instance().PostEvent("UI_Reward");
}

void StarCounterView::AimAtPassButton() {
    const auto screen = uiService().GetById(UiId::MainScreen);
    if (const auto button = screen ? screen->object().GetInChildren<BattlePassMainButtonView>(true) : nullptr) {
        auto& target = button->object();
        UpdateLayout(*target.parent()->parent());
        _destination->SetWorldPosition(target.ToWorld(vec3(target.rect().center(), 0)));
        // The picture stands in only while the real button is hidden. Without a button this block
        // is skipped, and the stars fly to wherever the picture is already.
        _destination->SetActive(!target.ActiveInScene());
    }
    _sequence->SetDestination(_sequence->object().ToLocal(_destination->WorldPosition()));
}

/// `Close` would also close a dialog that the player has opened above it.
void StarCounterView::CloseOverlay() {
    if (!object().destroyed()) Terminate();
}

} // namespace Korvane::Client
