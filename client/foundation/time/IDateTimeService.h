#pragma once
#include "common/numbers/DateTime.h"

namespace Korvane::Client {
using namespace Common;

/// How far the device's clock is ahead of UTC at that moment.
TimeSpan UtcOffsetAt(DateTime utc);

/// The game's time: network time once that is known, regardless of the device's date.
class IDateTimeService {
public:
    virtual ~IDateTimeService() = default;
    virtual DateTime CurrentUtcTime() const = 0;

    /// In the device's time zone.
    DateTime CurrentLocalTime() const;
    /// Negative once the date has passed. A date of local kind is one in the device's time zone, any other is in UTC.
    TimeSpan CalculateTimeRemainingUtcTime(DateTime expiryDate) const;
    TimeSpan CalculateTimeRemainingLocalTime(DateTime expiryDate) const {
        return CalculateTimeRemainingUtcTime(expiryDate);
    }
    /// Until the next midnight in UTC.
    TimeSpan CalculateTimeUntilDailyReset() const;
};

} // namespace Korvane::Client
