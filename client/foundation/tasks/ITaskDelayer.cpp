#include "client/foundation/tasks/ITaskDelayer.h"
#include "common/errors/Errors.h"
#include <cmath>

namespace Korvane::Client {

Task<> TaskDelayer::WaitForAsync(float seconds, std::optional<CancelToken> cancellationToken) {
    if (seconds < 0) throw ArgumentOutOfRangeException("seconds");
    return RealTimeDelay(std::chrono::milliseconds(std::llround(double(seconds) * 1000)),
                         cancellationToken.value_or(CancelToken()));
}

} // namespace Korvane::Client
