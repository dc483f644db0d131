/*
 * Decides whether the pip is lit, and checks again when the quest status changes or the dialog
 * closes.
 */
#include "client/main/quests/button/DailyQuestPip.h"
#include <algorithm>

namespace Korvane::Client {

void DailyQuestPipPresenter::Initialize(Ref<IPipView> view) {
    View = view;
    _statusUpdated = _dailyQuestService.StatusUpdated.Subscribe([this] { UpdateStatus(); });
    _signals.Add<DailyQuestClosedSignal>([this](const auto&) { UpdateStatus(); });
}

bool DailyQuestPipPresenter::ShouldEnablePip() {
    // The mega quest counts here like the others, and a day without quests leaves the pip off.
    return std::ranges::any_of(_dailyQuestService.GetAll(),
                               [this](const auto& quest) { return _dailyQuestService.IsClaimable(quest->Id); });
}

} // namespace Korvane::Client
