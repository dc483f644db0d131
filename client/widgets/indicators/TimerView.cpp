#include "client/widgets/indicators/TimerView.h"
#include "client/foundation/time/IDateTimeService.h"
#include <fmt/format.h>

namespace Korvane::Client {

void TimerPresenter::Initialize(TimerView& timerView, DateTime endTime) {
    _timerView = timerView;
    timerView.SetEndDate(endTime);
    Update();
}

void TimerPresenter::Update() {
    if (_timerView) _timerView->SetCurrentDate(_clock.CurrentUtcTime());
}

void TimerView::SetCurrentDate(DateTime now) {
    _currentDateTime = now;
    if (_endDateTime && now < *_endDateTime) _timerText->text = RemainingTimeInStringForm(*_endDateTime - now);
}

void TimerView::Updated() {
    if (!_endDateTime) return;
    _timerPresenter->Update();
    if (_currentDateTime < _endDateTime) return;
    _endDateTime.reset();
    FinishedTimer();
}

std::string FormatEndsIn(TimeSpan remainingTime) {
    const auto minutes = std::chrono::duration_cast<std::chrono::minutes>(remainingTime).count(), hours = minutes / 60;
    return hours > 0 ? fmt::format("Ends in: {0}d {1}h", hours / 24, hours % 24)
                     : fmt::format("Ends in: {0} minutes", minutes);
}

} // namespace Korvane::Client
