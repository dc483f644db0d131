#pragma once
#include "common/tasks/Clock.h"

namespace Korvane::Client {
using namespace Common;

/// During its lifetime the gateway's clock is behind the game's, which takes the date only at its start.
class LateGateway : Clock {
public:
    explicit LateGateway(TimeSpan delay) : _delay(delay) {}

private:
    DateTime UtcNow() const override { return _game.UtcNow() - _delay; }
    TimeSpan Elapsed() const override { return _game.Elapsed(); }

    const Clock& _game = DateTimeProvider::Current();
    const TimeSpan _delay;
    const ClockScope _scope{*this};
};

} // namespace Korvane::Client
