/*
 * Drives the daily quest button from two kinds of news. A status update redraws it at once,
 * whereas an update signal only raises a flag, which a loop checks about once a second and answers
 * by loading the status. The view passes its own events on to the presenter: enabling redraws, and
 * destruction disposes.
 */
#include "client/main/quests/DailyQuestButton.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void DailyQuestButtonPresenter::Initialize(DailyQuestButtonView& view) {
    _view = view;
    _statusUpdated = _dailyQuestService.StatusUpdated.Subscribe([this] { UpdateView(); });
    _signals->Add<DailyQuestEndDaySignal>([this](const auto&) { LoadDayAsync(); });
    _signals->Add<DailyQuestUpdateSignal>([this](const auto&) { _shouldUpdateStatus = true; });
    UpdateView();
    VerifyUpdateStatusAsync();
}

Task<> DailyQuestButtonPresenter::VerifyUpdateStatusAsync() {
    constexpr std::chrono::seconds UpdateInterval(1);
    while (_view) {
        // The flag is cleared before the load, so a signal that arrives during it is kept for the
        // next pass. Ten signals within one pause lead to a single load.
        if (std::exchange(_shouldUpdateStatus, false))
            co_await TryAwait(_dailyQuestService.LoadDailyQuestStatusAsync(),
                              "[DailyQuestButton] The progress could not be read");
        co_await Delay(UpdateInterval, _cancellation.token());
    }
}

void DailyQuestButtonPresenter::UpdateView() {
    if (!_view) return;
    using enum DailyQuestButtonView::Background;
    const auto unclaimed = IsDailyMegaQuestCompleted() ? AllQuestsCompleted : Regular;
    _view->SetProgress(GetDailyMegaQuestStatus(), GetDailyQuestsToComplete());
    _view->InitTimer(GetEndTime());
    // Claimed takes precedence: a claimed mega quest shows as claimed even if it also counts as
    // completed.
    _view->SetBackground(IsDailyMegaQuestAlreadyClaimed() ? DailyMegaQuestClaimed : unclaimed,
                         GetDailyMegaQuest() != nullptr);
}

void DailyQuestButtonPresenter::Dispose() {
    // The loop's pause waits on this token.
    _cancellation.Cancel();
    _signals.reset();
    _statusUpdated = {};
}

void DailyQuestButtonView::SetBackground(Background background, bool hasMegaQuest) {
    _dailyMegaQuestCompletedState->SetActive(background == Background::AllQuestsCompleted);
    _dailyMegaQuestClaimedState->SetActive(background == Background::DailyMegaQuestClaimed);
    // A regular background turns both state objects off and leaves the bar. The bar goes away once
    // the mega quest is claimed, or if there is none.
    _progressBar->object().SetActive(hasMegaQuest && background != Background::DailyMegaQuestClaimed);
}

void DailyQuestButtonView::Enabled() {
    // The view may be enabled before it has a presenter.
    if (_presenter) _presenter->UpdateView();
}

void DailyQuestButtonView::Destroyed() {
    if (_presenter) _presenter->Dispose();
}

} // namespace Korvane::Client
