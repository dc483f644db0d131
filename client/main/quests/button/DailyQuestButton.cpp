/*
 * Keeps the main screen's quest button in step with the day. Signals don't read anything
 * themselves: they raise a flag, and a loop that runs once a second reads the quests when it is
 * set. The service's status update then redraws the button. Enabling the view redraws it too, and
 * destroying it stops the loop and the subscriptions.
 */
#include "client/main/quests/button/DailyQuestButton.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void DailyQuestButtonPresenter::Initialize(DailyQuestButtonView& view) {
    _view = view;
    _statusUpdated = _dailyQuestService.StatusUpdated.Subscribe([this] { UpdateView(); });
    _signals->Add<DailyQuestEndDaySignal>([this](const auto&) {
        _shouldUpdateStatus = true;
        UpdateView(); // yesterday's progress no longer counts
    });
    _signals->Add<DailyQuestUpdateSignal>([this](const auto&) { _shouldUpdateStatus = true; });
    UpdateView();
    VerifyUpdateStatusAsync();
}

Task<> DailyQuestButtonPresenter::VerifyUpdateStatusAsync() {
    constexpr std::chrono::seconds UpdateInterval(1);
    while (_view) {
        // The flag is cleared before the read, so a signal that arrives during the read is kept
        // for the next round. A failed read raises it again.
        if (std::exchange(_shouldUpdateStatus, false) &&
            !co_await TryAwaitWithBackoff(ReadQuests(), "[DailyQuestButton] The quests could not be read"))
            _shouldUpdateStatus = true;
        // The pause follows each round, so ten signals within one second lead to a single read.
        co_await RealTimeDelay(UpdateInterval, _cancellation.token());
    }
}

Task<> DailyQuestButtonPresenter::ReadQuests() {
    // Progress alone is enough once the claims are known; until then the whole day is loaded.
    return _dailyQuestService.AreClaimsKnown() ? _dailyQuestService.LoadDailyQuestStatusAsync() : LoadDayAsync();
}

void DailyQuestButtonPresenter::UpdateView() {
    if (!_view) return;
    _view->InitScrollbar(GetDailyMegaQuestStatus(), GetDailyQuestsToComplete());
    _view->InitTimer(GetEndTime());
    if (IsDailyMegaQuestAlreadyClaimed())
        _view->EnableDailyMegaQuestClaimedBackground();
    else if (IsDailyMegaQuestCompleted())
        _view->EnableAllQuestsCompletedBackground();
    else
        _view->EnableRegularBackground();
    // This has to come last, because choosing a background switches the progress bar on again
    // unless the mega quest is claimed.
    if (!GetDailyMegaQuest()) _view->HideProgressBar();
}

void DailyQuestButtonPresenter::Dispose() {
    _cancellation.Cancel();
    _signals.reset();
    _statusUpdated = {};
}

void DailyQuestButtonView::EnableBackground(const Ref<SceneObject>& state) {
    // Exactly the state passed in stays active, so the three backgrounds exclude each other.
    for (const auto& each : {_regularState, _dailyMegaQuestCompletedState, _dailyMegaQuestClaimedState})
        each->SetActive(each == state);
    _progressBar->object().SetActive(state != _dailyMegaQuestClaimedState);
}

void DailyQuestButtonView::Enabled() {
    // A view can be enabled before it has a presenter, and a presenter without a view ignores the
    // call.
    if (_presenter) _presenter->UpdateView();
}

void DailyQuestButtonView::Destroyed() {
    if (_presenter) _presenter->Dispose();
}

} // namespace Korvane::Client
