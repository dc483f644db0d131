#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/main/events/levels/EventLevelSelectScreenPresenter.h"
#include <fmt/format.h>

namespace Korvane::Client {

static std::string RemainingTimeInStringForm(TimeSpan span) {
    const auto hours = std::chrono::floor<std::chrono::hours>(span).count();
    if (hours >= 1) return fmt::format("Ends in: {0}d {1}h", hours / 24, hours % 24);
    return fmt::format("Ends in: {0} minutes", std::chrono::floor<std::chrono::minutes>(span).count());
}

void EventLevelSelectScreenView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    RegisterHomeButton(*_homeButton);
    _presenter->Initialize(*this, State().IslandId, State().EventId);
    Listen(_battleButton->Clicked, [this] { _presenter->OnBattleCallback(); });
}

void EventLevelSelectScreenView::SetBattleButtonStatus(bool enable, bool reachedCap) {
    _battleButtonText->text = reachedCap ? CompletedText : BattleText;
    _battleButton->interactable = enable;
}

void EventLevelSelectScreenView::SetRemainingTimeText(TimeSpan remainingTime) {
    _remainingTimeObject->SetActive(remainingTime > TimeSpan(0));
    if (remainingTime > TimeSpan(0)) _remainingTimeText->text = RemainingTimeInStringForm(remainingTime);
}

} // namespace Korvane::Client
