#include "client/widgets/indicators/TimerView.h"
#include "client/foundation/text/Presentation.h"
#include "client/foundation/time/IDateTimeService.h"
#include <fmt/format.h>

namespace Korvane::Client {

void TimerPresenter::Initialize(TimerView& timerView, DateTime endTime) {
    Update(timerView);
    timerView.SetEndDate(endTime);
}

void TimerPresenter::Update(TimerView& timerView) { timerView.SetCurrentDate(_clock.CurrentUtcTime()); }

void TimerView::Updated() {
    if (!_currentDateTime || *_currentDateTime > _endDateTime) return;
    _timerPresenter->Update(*this);
    if (const auto remaining = _endDateTime - *_currentDateTime; remaining > TimeSpan(0))
        _timerText->text = RemainingTimeInStringForm(remaining);
    else
        FinishedTimer();
}

std::string FormatEndsIn(TimeSpan remainingTime) {
    const auto part = [remainingTime](TimeUnit unit) { return GetTimeUnitAmount(remainingTime, unit); };
    return remainingTime >= std::chrono::hours(1)
               ? fmt::format("Ends in: {0}d {1}h", part(TimeUnit::Day), part(TimeUnit::Hour))
               : fmt::format("Ends in: {0} minutes", part(TimeUnit::Minute));
}

} // namespace Korvane::Client
