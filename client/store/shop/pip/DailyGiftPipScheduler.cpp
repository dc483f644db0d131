#include "client/store/shop/pip/DailyGiftPipScheduler.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/tasks/Waits.h"
#include <utility>

namespace Korvane::Client {

Task<> DailyGiftPipScheduler::ScheduleDailyGiftUpdate(std::optional<DateTime> nextUnlockTime,
                                                      std::function<void()> action) {
    if (!nextUnlockTime) co_return;
    co_await Schedule(std::chrono::ceil<std::chrono::seconds>(*nextUnlockTime - _profile.LocalTime()),
                      std::move(action));
}

Task<> DailyGiftPipScheduler::ScheduleRetry(std::function<void()> action) {
    return Schedule(RetryDelay, std::move(action));
}

Task<> DailyGiftPipScheduler::Schedule(TimeSpan delay, std::function<void()> action) {
    if (std::exchange(_isWaiting, true)) co_return;
    co_await RealTimeDelay(delay, _end.token());
    _isWaiting = false;
    action();
}

} // namespace Korvane::Client
