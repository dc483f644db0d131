#include "client/store/shop/pip/DailyGiftPipScheduler.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"
#include <utility>

namespace Korvane::Client {

Task<> DailyGiftPipScheduler::ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime,
                                                      std::function<void()> action) {
    const auto midnight = _dailyGiftService.NextDailyResetTime();
    const auto wakeTime = std::min(nextUnlockTime.value_or(midnight), midnight);
    return Schedule(std::chrono::ceil<std::chrono::seconds>(wakeTime - _profile.LocalTime()), std::move(action));
}

Task<> DailyGiftPipScheduler::ScheduleRetry(std::function<void()> action) {
    return Schedule(std::chrono::seconds(30), std::move(action));
}

Task<> DailyGiftPipScheduler::Schedule(TimeSpan delay, std::function<void()> action) {
    std::exchange(_wait, {}).Cancel();
    co_await RealTimeDelay(delay, _wait.token());
    action();
}

} // namespace Korvane::Client
