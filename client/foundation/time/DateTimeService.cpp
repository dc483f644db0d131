#include "client/foundation/time/DateTimeService.h"
#include "client/foundation/log/ILog.h"
#include "client/foundation/time/NetworkSettings.h"
#include "client/foundation/time/NetworkTime.h"
#include "common/tasks/Clock.h"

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
    try {
        _start = co_await RunOnWorker([server = _settings.TimeServer] {
            return ReadNetworkTime(server) - DateTimeProvider::Current().Elapsed();
        });
    } catch (const Exception& error) {
        Log::Instance().Warning(std::string("Error on getting utc time - using local time -- Error: ") + error.what());
    }
}

} // namespace Korvane::Client
