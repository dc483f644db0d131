#pragma once
#include "common/tasks/Clock.h"

namespace Korvane::Client {
using namespace Common;

/// During its lifetime everybody reads another date.
class DateShift : Clock {
public:
    explicit DateShift(TimeSpan shift) : _shift(shift) {}

private:
    DateTime UtcNow() const override { return _clock.UtcNow() + _shift; }
    TimeSpan Elapsed() const override { return _clock.Elapsed(); }

    const Clock& _clock = DateTimeProvider::Current();
    const TimeSpan _shift;
    const ClockScope _scope{*this};
};

/// During its lifetime the gateway's clock is behind the game's, which takes the date only at its start.
struct LateGateway : DateShift {
    explicit LateGateway(TimeSpan delay) : DateShift(-delay) {}
};

} // namespace Korvane::Client
