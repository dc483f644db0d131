#pragma once
#include "common/numbers/DateTime.h"
#include <mutex>

namespace Common {

/// Where all time comes from. Any thread may ask.
class Clock {
public:
    virtual ~Clock() = default;
    /// What the calendar says, in UTC.
    virtual DateTime UtcNow() const = 0;
    /// Time since some start. It never jumps, and it goes on while the machine sleeps.
    virtual TimeSpan Elapsed() const = 0;
};

class SystemClock : public Clock {
public:
    DateTime UtcNow() const override { return DateTime::SystemNow(); }
    TimeSpan Elapsed() const override;
};

/// Stands still until somebody moves it.
class ManualClock : public Clock {
public:
    explicit ManualClock(DateTime start) : _start(start.WithKind(DateTime::Kind::Utc)) {}
    DateTime UtcNow() const override { return _start + Elapsed(); }
    TimeSpan Elapsed() const override;
    void Advance(TimeSpan span);

private:
    const DateTime _start;
    mutable std::mutex _mutex;
    TimeSpan _elapsed{0};
};

/// The program's clock for code that is handed none: the system's, unless a `ClockScope` put another one in its place.
struct DateTimeProvider {
    static DateTime UtcNow() { return Current().UtcNow(); }
    static const Clock& Current();
};

/// Makes a clock the program's for as long as the scope lives.
class ClockScope {
public:
    explicit ClockScope(const Clock& clock);
    ~ClockScope();
    ClockScope(const ClockScope&) = delete;

private:
    const Clock* _before;
};

} // namespace Common
