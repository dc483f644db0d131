#pragma once
#include "client/widgets/indicators/TimerView.h"
#include "common/events/SignalBus.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {

/// Counts down to the end of the day, and then fires `DailyQuestEndDaySignal`.
class DailyQuestTimerView : public TimerView {
public:
    void Construct(ISignalBusAdapter& signalBus) { _signalBusAdapter = &signalBus; }
    BOOST_DESCRIBE_CLASS(DailyQuestTimerView, (TimerView), (), (), ())

private:
    void FinishedTimer() override;
    std::string RemainingTimeInStringForm(TimeSpan remainingTime) const override;
    ISignalBusAdapter* _signalBusAdapter = nullptr;
};

namespace DailyQuestViewUtils {
/// Gives the image a texture with one mark between each two segments.
void SetupSegments(RawImage& segments, std::int64_t maxSegments, float valuePerSegment);
} // namespace DailyQuestViewUtils

/// A progress bar with its count and one segment for each step.
class DailyQuestProgressView : public Component {
public:
    /// A goal of 0 gives a full bar.
    void Set(std::int64_t value, std::int64_t goal);
    BOOST_DESCRIBE_CLASS(DailyQuestProgressView, (Component), (), (), (_bar, _text, _segments))

private:
    Ref<Slider> _bar;
    Ref<Label> _text;
    Ref<RawImage> _segments;
};

} // namespace Korvane::Client
