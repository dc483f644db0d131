#include "client/foundation/time/DateTimeService.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/time/NetworkSettings.h"
#include "client/foundation/time/NetworkTime.h"
#include "common/tasks/Clock.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

DateTime DateTimeService::CurrentUtcTime() const {
    const auto& clock = DateTimeProvider::Current();
    return _start ? *_start + clock.Elapsed() : clock.UtcNow();
}

void DateTimeService::Initialize() {
    const auto& clock = DateTimeProvider::Current();
    _start = clock.UtcNow() - clock.Elapsed();
    GetNetworkTime();
}

Task<> DateTimeService::GetNetworkTime() {
    if (_settings.TimeServer.empty()) co_return;
    while (!_isNetworkTime) {
        try {
            _start = co_await RunOnWorker([server = _settings.TimeServer] {
                return ReadNetworkTime(server) - DateTimeProvider::Current().Elapsed();
            });
            _isNetworkTime = true;
            co_return;
        } catch (const Exception& error) {
            Log::Instance().Warning(std::string("Error on getting utc time - using local time -- Error: ") +
                                    error.what());
        }
        co_await RealTimeDelay(RetryDelay);
    }
}

void DateTimeService::CorrectBy(DateTime replyDate) {
    // The date has no fractions of a second, and the reply was on its way. So the time is afterwards a little behind
    // the gateway's, which does no harm: only what is asked too early is refused.
    constexpr std::chrono::milliseconds Tolerance(1500);
    const auto ahead = CurrentUtcTime() - replyDate;
    const bool agrees = ahead >= TimeSpan(0) && ahead < Tolerance;
    if (!agrees && !_isNetworkTime) _start = replyDate - DateTimeProvider::Current().Elapsed();
}

} // namespace Korvane::Client
