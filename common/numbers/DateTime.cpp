#include "common/numbers/DateTime.h"
#include "common/errors/Errors.h"
#include <fmt/format.h>

namespace Common {

namespace chrono = std::chrono;

static constexpr chrono::sys_days FirstDay = chrono::year(1) / 1 / 1;
static constexpr std::int64_t TicksPerDay = TimeSpan(chrono::days(1)).count();
static constexpr std::int64_t MaxTicks =
    (chrono::sys_days(chrono::year(10000) / 1 / 1) - FirstDay).count() * TicksPerDay - 1;
static constexpr std::int64_t EpochTicks = -FirstDay.time_since_epoch().count() * TicksPerDay;

const DateTime DateTime::Max = DateTime::FromTicks(MaxTicks);

static chrono::year_month_day ToCalendarDate(std::int64_t ticks) {
    return FirstDay + chrono::days(ticks / TicksPerDay);
}

DateTime DateTime::FromTicks(std::int64_t ticks, Kind kind) {
    if (ticks < 0 || ticks > MaxTicks) throw ArgumentOutOfRangeException("ticks", "The date is out of range.");
    DateTime time;
    time._ticks = ticks;
    time._kind = kind;
    return time;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) {
    const chrono::year_month_day date{chrono::year(year), chrono::month(unsigned(month)), chrono::day(unsigned(day))};
    if (year < 1 || year > 9999 || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 ||
        second > 59)
        throw ArgumentOutOfRangeException("date", "Invalid date or time.");
    const TimeSpan clock = chrono::hours(hour) + chrono::minutes(minute) + chrono::seconds(second);
    *this = FromTicks((chrono::sys_days(date) - FirstDay).count() * TicksPerDay + clock.count(), kind);
}

DateTime DateTime::FromEpochMilliseconds(std::int64_t milliseconds) {
    std::int64_t ticks;
    if (__builtin_mul_overflow(milliseconds, std::int64_t(10'000), &ticks) ||
        __builtin_add_overflow(ticks, EpochTicks, &ticks))
        ticks = -1;
    return FromTicks(ticks, Kind::Utc);
}

std::int64_t DateTime::ToEpochMilliseconds() const { return (_ticks - EpochTicks) / 10'000; }

DateTime DateTime::SystemNow() {
    const auto now = chrono::duration_cast<TimeSpan>(chrono::system_clock::now().time_since_epoch());
    return FromTicks(EpochTicks + now.count(), Kind::Utc);
}

int DateTime::Year() const { return int(ToCalendarDate(_ticks).year()); }
int DateTime::Month() const { return int(unsigned(ToCalendarDate(_ticks).month())); }
int DateTime::Day() const { return int(unsigned(ToCalendarDate(_ticks).day())); }
TimeSpan DateTime::TimeOfDay() const { return TimeSpan(_ticks % TicksPerDay); }

DateTime DateTime::AddMonths(int months) const {
    auto date = ToCalendarDate(_ticks) + chrono::months(months);
    if (!date.ok()) date = date.year() / date.month() / chrono::last;
    return FromTicks((chrono::sys_days(date) - FirstDay).count() * TicksPerDay + TimeOfDay().count(), _kind);
}

DateTime operator+(DateTime time, TimeSpan span) {
    std::int64_t ticks;
    if (__builtin_add_overflow(time._ticks, span.count(), &ticks)) ticks = -1;
    return DateTime::FromTicks(ticks, time._kind);
}

std::string DateTime::DateText() const {
    const auto date = ToCalendarDate(_ticks);
    return fmt::format("{:04}-{:02}-{:02}", int(date.year()), unsigned(date.month()), unsigned(date.day()));
}

std::string DateTime::ToString() const {
    const chrono::hh_mm_ss clock(TimeOfDay());
    auto text = fmt::format("{}T{:02}:{:02}:{:02}", DateText(), clock.hours().count(), clock.minutes().count(),
                            clock.seconds().count());
    if (clock.subseconds().count()) {
        text += fmt::format(".{:07}", clock.subseconds().count());
        text.resize(text.find_last_not_of('0') + 1);
    }
    return _kind == Kind::Utc ? text + "Z" : text;
}

namespace {

/// Reads the fields of an ISO 8601 date from left to right. Throws a FormatException where one is malformed.
class DateReader {
public:
    explicit DateReader(std::string_view text) : _text(text), _rest(text) {}

    FormatException Error() const { return FormatException("\"" + std::string(_text) + "\" is not a date."); }
    bool AtEnd() const { return _rest.empty(); }
    bool Take(char c) {
        if (!_rest.starts_with(c)) return false;
        _rest.remove_prefix(1);
        return true;
    }
    void Expect(char c) {
        if (!Take(c)) throw Error();
    }
    int Number(int digits) {
        int value = 0;
        for (; digits > 0; --digits, _rest.remove_prefix(1)) {
            if (!AtDigit()) throw Error();
            value = value * 10 + (_rest.front() - '0');
        }
        return value;
    }
    int NumberAfter(char separator) {
        Expect(separator);
        return Number(2);
    }
    /// The digits after the point of the seconds.
    TimeSpan Fraction() {
        std::int64_t ticks = 0;
        for (std::int64_t unit = 1'000'000; AtDigit(); unit /= 10) ticks += Number(1) * unit;
        return TimeSpan(ticks);
    }
    /// "Z", "+01:30" or "-0130".
    TimeSpan UtcOffset() {
        if (Take('Z')) return TimeSpan(0);
        const bool isAhead = Take('+');
        if (!isAhead) Expect('-');
        const int hours = Number(2);
        Take(':');
        const TimeSpan offset = chrono::hours(hours) + chrono::minutes(Number(2));
        return isAhead ? offset : -offset;
    }

private:
    bool AtDigit() const { return !AtEnd() && _rest.front() >= '0' && _rest.front() <= '9'; }

    std::string_view _text, _rest;
};

} // namespace

DateTime DateTime::Parse(std::string_view text) {
    DateReader reader(text);
    try {
        const int year = reader.Number(4), month = reader.NumberAfter('-'), day = reader.NumberAfter('-');
        if (reader.AtEnd()) return DateTime(year, month, day);
        if (!reader.Take('T')) reader.Expect(' ');
        const int hour = reader.Number(2), minute = reader.NumberAfter(':');
        const int second = reader.Take(':') ? reader.Number(2) : 0;
        DateTime time(year, month, day, hour, minute, second);
        if (reader.Take('.')) time += reader.Fraction();
        if (reader.AtEnd()) return time;
        time += -reader.UtcOffset();
        if (!reader.AtEnd()) throw reader.Error();
        return time.WithKind(Kind::Utc);
    } catch (const ArgumentOutOfRangeException&) {
        throw reader.Error();
    }
}

} // namespace Common
