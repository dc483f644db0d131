#pragma once
#include "common/numbers/DateTime.h"
#include "common/numbers/Random.h"

namespace Korvane::Client {
using namespace Common;

/// Randomised exponential backoff, which spreads many players' retries over time.
class ExponentialBackoffCalculator {
public:
    explicit ExponentialBackoffCalculator(std::shared_ptr<IRandom> random = MT64RandomFactory::Instance.Create())
        : _random(std::move(random)) {}
    /// A random wait of less than a second, doubled with each retry. The first one is number 0.
    TimeSpan CalculateExponentialBackoffDelay(int retryCount) const;

private:
    std::shared_ptr<IRandom> _random;
};

} // namespace Korvane::Client
