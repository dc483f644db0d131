#pragma once
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/FixedPoint.h"

/// How the game writes numbers and times.
namespace Korvane::Client {
using namespace Common;

/// Groups thousands: "1 234 567". Fractions are rounded half to even.
std::string ToPresentation(std::int64_t value);
inline std::string ToPresentation(int value) { return ToPresentation(std::int64_t(value)); }
std::string ToPresentation(float value);
std::string ToPresentation(FixedPoint value);

enum class TimeUnit { Second, Minute, Hour, Day };
DESCRIBE_ENUM(TimeUnit, Second, Minute, Hour, Day)

/// The unit's own part of the span: up to 59 seconds or minutes, up to 23 hours, or all its days.
std::int64_t GetTimeUnitAmount(TimeSpan span, TimeUnit timeUnit);
/// The unit's first letter.
char GetTimeUnitSuffix(TimeUnit timeUnit);

/// "01h 05m 03s", or "Expired" below zero. Each unit shows its own part of the span; leading ones that are 0 are left
/// out, so a span of 0 gives an empty text.
std::string ToPresentation(TimeSpan span, std::initializer_list<TimeUnit> units = {TimeUnit::Hour, TimeUnit::Minute,
                                                                                   TimeUnit::Second});

/// "AppStartEvent" becomes "app_start_event".
std::string ToSnakeCase(std::string_view value);

} // namespace Korvane::Client
