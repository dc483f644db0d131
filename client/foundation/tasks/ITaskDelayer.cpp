#include "client/foundation/tasks/ITaskDelayer.h"
#include "common/errors/Errors.h"
#include <cmath>

namespace Korvane::Client {

Task<> TaskDelayer::WaitForAsync(float seconds, CancelToken cancellationToken) {
    if (seconds < 0) throw ArgumentOutOfRangeException("seconds");
    return Delay(std::chrono::milliseconds(std::llround(double(seconds) * 1000)), std::move(cancellationToken));
}

} // namespace Korvane::Client
