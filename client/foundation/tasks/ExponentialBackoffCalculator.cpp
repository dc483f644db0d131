#include "client/foundation/tasks/ExponentialBackoffCalculator.h"
#include <algorithm>

namespace Korvane::Client {

TimeSpan ExponentialBackoffCalculator::CalculateExponentialBackoffDelay(int retryCount) const {
    constexpr int Longest = 21; // what a number of milliseconds can hold
    return std::chrono::milliseconds(_random->Next(0, (1 << std::clamp(retryCount, 0, Longest)) * 1000));
}

} // namespace Korvane::Client
