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

static DateTime ToUtc(DateTime date) {
    if (date.GetKind() != DateTime::Kind::Local) return date;
    std::tm local{.tm_mday = date.Day(), .tm_mon = date.Month() - 1, .tm_year = date.Year() - 1900, .tm_isdst = -1};
    const auto time = std::chrono::floor<std::chrono::seconds>(date.TimeOfDay());
    local.tm_hour = int(time.count() / 3600);
    local.tm_min = int(time.count() / 60 % 60);
    local.tm_sec = int(time.count() % 60);
    return DateTime(1970, 1, 1) + std::chrono::seconds(mktime(&local)) + (date.TimeOfDay() - time);
}

TimeSpan IDateTimeService::CalculateTimeRemainingUtcTime(DateTime expiryDate) const {
    return ToUtc(expiryDate) - CurrentUtcTime();
}

TimeSpan IDateTimeService::CalculateTimeUntilDailyReset() const {
    return std::chrono::days(1) - CurrentUtcTime().TimeOfDay();
}

} // namespace Korvane::Client
