#pragma once
#include "common/numbers/DateTime.h"
#include "common/tasks/CancelToken.h"
#include "common/tasks/Task.h"

namespace Common {

class Clock;

/// Ends in the first frame at which the clock has moved on that far, the next one at the earliest. A cancelled token
/// ends it as `Cancelled`. The clock outlives the wait.
Task<> Delay(TimeSpan span, const Clock& clock, CancelToken token = {});
/// The same by the program's clock.
Task<> Delay(TimeSpan span, CancelToken token = {});

/// `co_await NextFrame();`
struct NextFrame {
    Task<>::Awaiter operator co_await() const { return {MainQueue::Current().NextRun()}; }
};

/// Any task, awaited for its end only: a failure stays with the task.
struct AnyTask {
    std::shared_ptr<TaskProgress> progress;
    template <class T> AnyTask(const Task<T>& task) : progress(task._state) {}

    bool await_ready() const { return progress->done; }
    template <std::derived_from<CoroutineFrame> Promise>
    void await_suspend(std::coroutine_handle<Promise> waiter) const {
        progress->WakeAtEnd(waiter.promise().token());
    }
    void await_resume() const {}
};

/// For what comes after something that has succeeded: its failure is logged and goes no further. True without one.
Task<bool> Succeeds(Task<> followUp, std::string where);

/// Ends when all have ended; each then has its `Result`. One failure is thrown as it is, several as an
/// AggregateException.
Task<> WhenAll(std::vector<AnyTask> tasks);
/// The place of the one that ends first, with or without a failure.
Task<std::size_t> WhenAny(std::vector<AnyTask> tasks);

template <class T> Task<> WhenAll(const std::vector<Task<T>>& tasks) {
    return WhenAll(std::vector<AnyTask>(tasks.begin(), tasks.end()));
}
template <class T> Task<std::size_t> WhenAny(const std::vector<Task<T>>& tasks) {
    return WhenAny(std::vector<AnyTask>(tasks.begin(), tasks.end()));
}

} // namespace Common
