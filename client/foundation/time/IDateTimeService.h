#pragma once
#include "common/numbers/DateTime.h"

namespace Korvane::Client {
using namespace Common;

/// The game's time. It follows the network, not the device's calendar, and stands still within a frame.
class IDateTimeService {
public:
    virtual ~IDateTimeService() = default;
    virtual DateTime CurrentUtcTime() const = 0;
    /// In the device's time zone.
    virtual DateTime CurrentLocalTime() const = 0;
    /// Negative once the date has passed. A date in local time counts as the same moment in UTC.
    virtual TimeSpan CalculateTimeRemainingUtcTime(DateTime expiryDate) const = 0;
    virtual TimeSpan CalculateTimeRemainingLocalTime(DateTime expiryDate) const = 0;
    /// Until the next midnight in UTC.
    virtual TimeSpan CalculateTimeUntilDailyReset() const = 0;
};

} // namespace Korvane::Client
