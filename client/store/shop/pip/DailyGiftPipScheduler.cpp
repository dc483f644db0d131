#include "client/store/shop/pip/DailyGiftPipScheduler.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"
#include <utility>

namespace Korvane::Client {

Task<> DailyGiftPipScheduler::ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime,
                                                      std::function<void()> action) {
    std::exchange(_wait, {}).Cancel();
    const auto midnight = _dailyGiftService.NextDailyResetTime();
    const auto wakeTime = std::min(nextUnlockTime.value_or(midnight), midnight);
    co_await RealTimeDelay(std::chrono::ceil<std::chrono::seconds>(wakeTime - _profile.LocalTime()), _wait.token());
    action();
}

} // namespace Korvane::Client
