#include "client/foundation/time/IDateTimeService.h"
#include <ctime>

namespace Korvane::Client {

TimeSpan UtcOffsetAt(DateTime utc) {
    const std::time_t since1970 = std::chrono::floor<std::chrono::seconds>(utc - DateTime(1970, 1, 1)).count();
    std::tm calendar{};
    localtime_r(&since1970, &calendar);
    return std::chrono::seconds(calendar.tm_gmtoff);
}

DateTime IDateTimeService::CurrentLocalTime() const {
    const auto utc = CurrentUtcTime();
    return (utc + UtcOffsetAt(utc)).WithKind(DateTime::Kind::Local);
}

/// Not with `mktime`: it follows a change of the system's time zone, which `UtcOffsetAt` may not.
static DateTime ToUtc(DateTime date) {
    if (date.GetKind() != DateTime::Kind::Local) return date;
    const auto nearly = date - UtcOffsetAt(date); // wrong by an hour if the clocks change in between
    return date - UtcOffsetAt(nearly);
}

TimeSpan IDateTimeService::CalculateTimeRemainingUtcTime(DateTime expiryDate) const {
    return ToUtc(expiryDate) - CurrentUtcTime();
}

TimeSpan IDateTimeService::CalculateTimeUntilDailyReset() const {
    return std::chrono::days(1) - CurrentUtcTime().TimeOfDay();
}

} // namespace Korvane::Client
