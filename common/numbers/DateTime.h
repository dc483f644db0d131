#pragma once
#include <chrono>
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace Common {

/// A duration in ticks of 100 nanoseconds. The durations of `std::chrono` convert to it.
using TimeSpan = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

/// A date and time between the years 1 and 9999. Comparison and subtraction ignore its `Kind`. The default is the start
/// of year 1 and often means "never".
class DateTime {
public:
    enum class Kind { None, Utc, Local };

    constexpr DateTime() = default;
    /// Throws an ArgumentOutOfRangeException for an invalid date or time.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::None);
    static DateTime FromTicks(std::int64_t ticks, Kind kind = Kind::None);
    static DateTime FromEpochMilliseconds(std::int64_t milliseconds);
    std::int64_t ToEpochMilliseconds() const;
    /// The system's clock, in UTC.
    static DateTime SystemNow();
    static const DateTime Max;

    /// Ticks of 100 nanoseconds since the start of year 1.
    std::int64_t Ticks() const { return _ticks; }
    Kind GetKind() const { return _kind; }
    DateTime WithKind(Kind kind) const { return FromTicks(_ticks, kind); }

    int Year() const;
    int Month() const;
    int Day() const;
    TimeSpan TimeOfDay() const;
    /// Midnight of the same day.
    DateTime Date() const { return *this - TimeOfDay(); }
    /// Midnight of the first day of the same month.
    DateTime FirstOfMonth() const { return Date() - std::chrono::days(Day() - 1); }
    /// The day is clamped to the length of the resulting month.
    DateTime AddMonths(int months) const;

    /// ISO 8601 without trailing zeros in the fraction, and with "Z" when the kind is UTC.
    std::string ToString() const;
    /// "yyyy-MM-dd"
    std::string DateText() const;
    /// ISO 8601 with up to seven fraction digits. An offset is turned into UTC. Throws a FormatException.
    static DateTime Parse(std::string_view text);

    constexpr bool operator==(const DateTime& other) const { return _ticks == other._ticks; }
    constexpr auto operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }
    friend DateTime operator+(DateTime time, TimeSpan span);
    friend DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
    friend TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a._ticks - b._ticks); }
    DateTime& operator+=(TimeSpan span) { return *this = *this + span; }

private:
    std::int64_t _ticks = 0;
    Kind _kind = Kind::None;
};

} // namespace Common
