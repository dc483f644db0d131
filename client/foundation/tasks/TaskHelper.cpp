#include "client/foundation/tasks/TaskHelper.h"
#include "client/foundation/log/ILog.h"
#include "common/errors/Errors.h"
#include "common/tasks/Clock.h"

namespace Korvane::Client {

Task<> TaskHelper::WaitUntil(std::function<bool()> condition, CancelToken token, TimeSpan pause,
                             std::optional<TimeSpan> timeout) {
    const auto& clock = DateTimeProvider::Current();
    const auto start = clock.Elapsed();
    while (!condition()) {
        const auto left = timeout ? start + *timeout - clock.Elapsed() : pause;
        if (timeout && left <= TimeSpan(0)) throw TimeoutException();
        co_await ClockDelay(std::min(pause, left), clock, token);
    }
}

Task<> TaskHelper::WaitWhile(std::function<bool()> condition, CancelToken token, TimeSpan pause,
                             std::optional<TimeSpan> timeout) {
    return WaitUntil([condition = std::move(condition)] { return !condition(); }, std::move(token), pause, timeout);
}

Task<> WaitUntilFinishedOrTimeoutAsync(AnyTask task, TimeSpan timeout) {
    return TaskHelper::WaitUntil([task] { return task.state->done; }, {}, {}, timeout);
}

void TryLogException(const AnyTask& task) {
    if (!task.state->done) return;
    task.state->observed = true;
    if (task.state->failure) Log::Instance().Error(task.state->failure);
}

Routine AsEnumerator(AnyTask task) {
    if (!task.state->done) co_await Until{[task] { return task.state->done; }};
    TryLogException(task);
}

// NOLINTNEXTLINE(*-reference-coroutine-parameters): the coroutine ends with the animation
Task<> PlayAsync(ClipAnimation& animation) {
    animation.Play();
    do co_await NextFrame();
    while (animation.playing());
}

} // namespace Korvane::Client
