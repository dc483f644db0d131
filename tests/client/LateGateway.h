#pragma once
#include "common/tasks/Clock.h"
#include <list>

namespace Korvane::Client {
using namespace Common;

/// During its lifetime everybody reads another date.
class DateShift {
public:
    explicit DateShift(TimeSpan shift) : _scope(Add(shift)) {}

private:
    struct ShiftedClock : Clock {
        explicit ShiftedClock(TimeSpan shift) : shift(shift) {}
        DateTime UtcNow() const override { return original.UtcNow() + shift; }
        TimeSpan Elapsed() const override { return original.Elapsed(); }

        const Clock& original = DateTimeProvider::Current();
        const TimeSpan shift;
    };
    /// What has begun to wait by a clock goes on with it, so these stay.
    static const Clock& Add(TimeSpan shift) {
        static std::list<ShiftedClock> clocks;
        return clocks.emplace_back(shift);
    }

    const ClockScope _scope;
};

/// During its lifetime the gateway's clock is behind the game's, which takes the date only at its start.
struct LateGateway : DateShift {
    explicit LateGateway(TimeSpan delay) : DateShift(-delay) {}
};

} // namespace Korvane::Client
