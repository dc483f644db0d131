#pragma once
#include "common/numbers/DateTime.h"
#include <mutex>

namespace Common {

/// The source of time. Thread-safe.
class Clock {
public:
    virtual ~Clock() = default;
    /// Wall-clock time, in UTC.
    virtual DateTime UtcNow() const = 0;
    /// Monotonic time since an arbitrary start, including system sleep.
    virtual TimeSpan Elapsed() const = 0;
};

class SystemClock : public Clock {
public:
    DateTime UtcNow() const override { return DateTime::SystemNow(); }
    TimeSpan Elapsed() const override;
};

/// Advances only through `Advance`.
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

/// The global clock, for code without an injected one: the system clock, unless a `ClockScope` overrides it.
struct DateTimeProvider {
    static DateTime UtcNow() { return Current().UtcNow(); }
    static const Clock& Current();
};

/// Overrides the global clock during its lifetime.
class ClockScope {
public:
    explicit ClockScope(const Clock& clock);
    ~ClockScope();
    ClockScope(const ClockScope&) = delete;

private:
    const Clock* _previous;
};

} // namespace Common
