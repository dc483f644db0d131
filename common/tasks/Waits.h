#pragma once
#include "common/numbers/DateTime.h"
#include "common/tasks/CancelToken.h"
#include "common/tasks/Task.h"

namespace Common {

class Clock;

/// Completes in the first frame after the span has elapsed, at the earliest in the next one. A cancelled token makes it
/// throw `Cancelled`. The clock must outlive the wait.
Task<> ClockDelay(TimeSpan span, const Clock& clock, CancelToken token = {});
/// The same in real time, by `DateTimeProvider`'s clock.
Task<> RealTimeDelay(TimeSpan span, CancelToken token = {});

/// `co_await NextFrame();`
struct NextFrame {
    Task<>::Awaiter operator co_await() const { return {MainQueue::Current().NextRun()}; }
};

/// A type-erased task. Awaiting it waits for completion and does not rethrow a failure.
struct AnyTask {
    std::shared_ptr<TaskStateBase> state;
    template <class T> AnyTask(const Task<T>& task) : state(task._state) {}

    bool await_ready() const { return state->done; }
    template <std::derived_from<CoroutineFrame> Promise>
    void await_suspend(std::coroutine_handle<Promise> waiter) const {
        state->AddWaiter(waiter.promise().token());
    }
    void await_resume() const {}
};

/// Awaits a non-critical task and returns whether it succeeded. A failure is logged and not rethrown.
Task<bool> TryAwait(Task<> task, std::string where);

/// How long to wait before something is tried again that the game does by itself.
inline constexpr std::chrono::seconds RetryDelay(30);
/// The same as `TryAwait`, for a task that a loop or a timer repeats: after a failure it completes `RetryDelay` later.
Task<bool> TryAwaitWithBackoff(Task<> task, std::string where);

/// Completes when all tasks have; read each one's `Result` afterwards. A single failure is rethrown, several are
/// wrapped in an AggregateException.
Task<> WhenAll(std::vector<AnyTask> tasks);
/// The index of the first task to complete, successfully or not.
Task<std::size_t> WhenAny(std::vector<AnyTask> tasks);

template <class T> Task<> WhenAll(const std::vector<Task<T>>& tasks) {
    return WhenAll(std::vector<AnyTask>(tasks.begin(), tasks.end()));
}
template <class T> Task<std::size_t> WhenAny(const std::vector<Task<T>>& tasks) {
    return WhenAny(std::vector<AnyTask>(tasks.begin(), tasks.end()));
}

} // namespace Common
