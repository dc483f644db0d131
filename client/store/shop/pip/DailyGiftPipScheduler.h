#pragma once
#include "client/store/gifts/DailyGiftService.h"
#include "common/tasks/CancelToken.h"
#include <functional>

namespace Korvane::Client {

/// Wakes a badge when the gifts may have changed. Each badge has its own, and the wait ends with it.
class DailyGiftPipScheduler : public CoroutineOwner {
public:
    explicit DailyGiftPipScheduler(const IPlayerProfileService& profile) : _profile(profile) {}
    ~DailyGiftPipScheduler() { _end.Cancel(); }

    // ---- neither does anything while an earlier wait runs
    /// Calls the action once, when the pending gift opens. Does nothing without one.
    Task<> ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime, std::function<void()> action);
    /// The same after a `RetryDelay`, when the gifts could not be read.
    Task<> ScheduleRetry(std::function<void()> action);

private:
    Task<> Schedule(TimeSpan delay, std::function<void()> action);

    const IPlayerProfileService& _profile;
    CancelSource _end;
    bool _isWaiting = false;
};

} // namespace Korvane::Client
