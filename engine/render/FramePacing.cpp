#include "engine/render/FramePacing.h"
#include "engine/device/Device.h"
#include <utility>

namespace Engine {

using namespace std::chrono_literals;

void FramePacing::BeginFrame(Time now, bool rendererIsBusy) {
    _begin = now;
    _isDue = now >= _due;
    _runsExtraFrames = runsExtraFrames();
    skipsDrawing = _runsExtraFrames && (!_isDue || rendererIsBusy);
}

FramePacing::Time FramePacing::EndFrame(Time now) {
    constexpr auto ExtraFrameInterval = 500us;
    // Counted from the previous deadline, so that oversleeping does not lower the rate; with extra frames from now, so
    // that slow drawing still leaves time for them.
    if (!std::exchange(skipsDrawing, false))
        _due = std::max((_runsExtraFrames ? now : _due) + 1'000'000us / DeviceSettings::Get().frameRate, now);
    return _runsExtraFrames ? _begin + ExtraFrameInterval : _due;
}

bool FramePacing::mayKeepPicture(Time now) const { return !_incompleteSince || now < *_incompleteSince + _limit; }

void FramePacing::PictureDrawn(bool isComplete, Time now) {
    if (isComplete)
        _incompleteSince.reset(), _limit = DefaultLimit;
    else if (!_incompleteSince)
        _incompleteSince = now;
}

std::chrono::nanoseconds FramePacing::RasterWait(Time now) const {
    const bool keeps = keepsPicture(now);
    if (runsExtraFrames()) return keeps ? 30ms : 0ms; // of a start, only the first picture is worth waiting for
    // Counted from the frame's begin, because it may have just built a screen. While the picture stays that is half a
    // frame's time: the other half is for drawing what it waits for.
    return std::max<std::chrono::nanoseconds>(_begin + (keeps ? 16ms : 8ms) - now, 3ms);
}

} // namespace Engine
