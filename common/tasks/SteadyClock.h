#pragma once
#include "common/tasks/Clock.h"

namespace Common {

/// Takes the date from another clock once, and counts on: a later correction of the date doesn't change it.
class SteadyClock : public Clock {
public:
    explicit SteadyClock(const Clock& clock) : _clock(clock), _start(clock.UtcNow() - clock.Elapsed()) {}
    DateTime UtcNow() const override { return _start + Elapsed(); }
    TimeSpan Elapsed() const override { return _clock.Elapsed(); }

private:
    const Clock& _clock;
    const DateTime _start;
};

} // namespace Common
