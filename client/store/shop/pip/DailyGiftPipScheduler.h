#pragma once
#include "client/store/gifts/DailyGiftService.h"
#include "common/tasks/CancelToken.h"
#include <functional>

namespace Korvane::Client {

/// Wakes a badge when the gifts may have changed. Each badge has its own, and the wait ends with it.
class DailyGiftPipScheduler : public CoroutineOwner {
public:
    DailyGiftPipScheduler(const IDailyGiftService& dailyGiftService, const IPlayerProfileService& profile)
        : _dailyGiftService(dailyGiftService), _profile(profile) {}
    ~DailyGiftPipScheduler() { _wait.Cancel(); }

    /// Calls the action once, when the pending gift opens or at midnight, whichever is first. Replaces an earlier wait.
    Task<> ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime, std::function<void()> action);
    /// The same half a minute from now, after the gifts could not be read.
    Task<> ScheduleRetry(std::function<void()> action);

private:
    Task<> Schedule(TimeSpan delay, std::function<void()> action);

    const IDailyGiftService& _dailyGiftService;
    const IPlayerProfileService& _profile;
    CancelSource _wait;
};

} // namespace Korvane::Client
