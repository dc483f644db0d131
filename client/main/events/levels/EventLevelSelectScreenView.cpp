#include "client/main/events/levels/EventLevelSelectScreenView.h"
#include "client/main/events/levels/EventLevelSelectScreenPresenter.h"
#include "client/widgets/indicators/TimerView.h"

namespace Korvane::Client {

void EventLevelSelectScreenView::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    RegisterHomeButton(*_homeButton);
    _landscape->Show(State().IslandId);
    _presenter->Initialize(*this, State().IslandId, State().EventId);
    Listen(_battleButton->Clicked, [this] { _presenter->OnBattleCallback(); });
}

void EventLevelSelectScreenView::SetBattleButtonStatus(bool enable, bool reachedCap) {
    _battleButtonText->text = reachedCap ? CompletedText : BattleText;
    _battleButton->interactable = enable;
}

void EventLevelSelectScreenView::SetRemainingTimeText(TimeSpan remainingTime) {
    _remainingTimeObject->SetActive(remainingTime > TimeSpan(0));
    if (remainingTime > TimeSpan(0)) _remainingTimeText->text = FormatEndsIn(remainingTime);
}

} // namespace Korvane::Client
