#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include <algorithm>

namespace Korvane::Client {

TimeSpan ExponentialBackoffCalculator::CalculateExponentialBackoffDelay(int retryCount) const {
    constexpr int MaxExponent = 21; // keeps the milliseconds within an int
    return std::chrono::milliseconds(_random->Next(0, (1 << std::clamp(retryCount, 0, MaxExponent)) * 1000));
}

} // namespace Korvane::Client
