/*
 * Formats the countdown, fills the progress bar and draws its segment marks. The end of the
 * countdown becomes a signal, on which the presenters load the new day.
 */
#include "client/main/quests/DailyQuestIndicators.h"
#include "client/combat/hud/bars/SegmentGenerator.h"
#include "client/services/quests/DailyQuestService.h"
#include "engine/render/textures/Texture.h"
#include <fmt/format.h>

namespace Korvane::Client {

void DailyQuestTimerView::FinishedTimer() { _signalBusAdapter->Fire(DailyQuestEndDaySignal()); }

std::string DailyQuestTimerView::RemainingTimeInStringForm(TimeSpan remainingTime) const {
    // Seconds are cut off: 125 minutes and 40 seconds gives "2h 5m", and 59 minutes gives "59
    // minutes".
    const auto minutes = std::chrono::duration_cast<std::chrono::minutes>(remainingTime).count();
    return minutes >= 60 ? fmt::format("{0}h {1}m", minutes / 60, minutes % 60) : fmt::format("{0} minutes", minutes);
}

void DailyQuestProgressView::Set(std::int64_t value, std::int64_t goal) {
    _text->text = fmt::format("{}/{}", value, goal);
    _bar->Set(goal > 0 ? float(value) / float(goal) : 1);
    DailyQuestViewUtils::SetupSegments(*_segments, goal, 1);
}

void DailyQuestViewUtils::SetupSegments(RawImage& segments, std::int64_t maxSegments, float valuePerSegment) {
    // A new strip, 100 pixels wide and one high, is made on each call, so bars with different
    // goals don't share marks.
    const auto strip = std::make_shared<Texture>(100, 1);
    SegmentGenerator().GenerateTexture(float(maxSegments), *strip, valuePerSegment);
    strip->Apply();
    segments.texture = strip;
}

} // namespace Korvane::Client
