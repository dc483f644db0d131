#include "common/tasks/Clock.h"
#include <atomic>
#include <ctime>

namespace Common {

TimeSpan SystemClock::Elapsed() const {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::chrono::seconds(now.tv_sec) + TimeSpan(now.tv_nsec / 100);
}

TimeSpan ManualClock::Elapsed() const {
    const std::lock_guard lock(_mutex);
    return _elapsed;
}

void ManualClock::Advance(TimeSpan span) {
    const std::lock_guard lock(_mutex);
    _elapsed += span;
}

static const SystemClock systemClock;
static std::atomic<const Clock*> current = &systemClock;

const Clock& DateTimeProvider::Current() { return *current; }

ClockScope::ClockScope(const Clock& clock) : _previous(current.exchange(&clock)) {}
ClockScope::~ClockScope() { current = _previous; }

} // namespace Common
