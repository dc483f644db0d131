#pragma once
#include "common/numbers/DateTime.h"
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {
using namespace Engine;
class IDateTimeService;
class TimerView;

/// Tells a timer the time.
struct ITimerPresenter {
    virtual ~ITimerPresenter() = default;
    virtual void Initialize(TimerView& timerView, DateTime endTime) = 0;
    virtual void Update(TimerView& timerView) = 0;
};

class TimerPresenter : public ITimerPresenter {
public:
    explicit TimerPresenter(const IDateTimeService& clock) : _clock(clock) {}
    void Initialize(TimerView& timerView, DateTime endTime) override;
    void Update(TimerView& timerView) override;

private:
    const IDateTimeService& _clock;
};

/// A countdown. Derived classes word it and say what happens at its end. It reads the clock in every frame, because the
/// frames' time stands still while the machine sleeps. Started after its end, it keeps the template's text.
class TimerView : public Component {
public:
    void Construct(std::shared_ptr<ITimerPresenter> presenter) { _timerPresenter = std::move(presenter); }

    /// Starts or restarts it. All times are in UTC.
    void Initialize(DateTime endTime) { _timerPresenter->Initialize(*this, endTime); }
    void SetCurrentDate(DateTime now) { _currentDateTime = now; }
    void SetEndDate(DateTime end) { _endDateTime = end; }
    BOOST_DESCRIBE_CLASS(TimerView, (Component), (), (_timerText), ())

protected:
    /// Called once for each end, in the first frame at or after it. It may restart the timer.
    virtual void FinishedTimer() = 0;
    virtual std::string RemainingTimeInStringForm(TimeSpan remainingTime) const = 0;
    void Updated() override;
    Ref<Label> _timerText;

private:
    std::shared_ptr<ITimerPresenter> _timerPresenter;
    std::optional<DateTime> _currentDateTime;
    DateTime _endDateTime;
};

/// "Ends in: 1d 4h", or "Ends in: 59 minutes" in the last hour.
std::string FormatEndsIn(TimeSpan remainingTime);

/// Counts down to the end of an event.
class LeaderboardTimerView : public TimerView {
    void FinishedTimer() override { _timerText->text = "Event Finished"; }
    std::string RemainingTimeInStringForm(TimeSpan remainingTime) const override { return FormatEndsIn(remainingTime); }
    BOOST_DESCRIBE_CLASS(LeaderboardTimerView, (TimerView), (), (), ())
};

} // namespace Korvane::Client
