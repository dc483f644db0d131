#include "client/store/shop/pip/DailyGiftPipScheduler.h"
#include "client/heroes/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<> DailyGiftPipScheduler::ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime,
                                                      std::function<void()> action) {
    const int wait = ++_latestWait;
    const auto midnight = _dailyGiftService.NextDailyResetTime();
    const auto wakeTime = std::min(nextUnlockTime.value_or(midnight), midnight);
    co_await Common::Delay(std::chrono::ceil<std::chrono::seconds>(wakeTime - _profile.LocalTime()));
    if (wait == _latestWait) action();
}

} // namespace Korvane::Client
