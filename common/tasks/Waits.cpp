#include "common/tasks/Waits.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include "common/tasks/Clock.h"
#include "common/tasks/PolledWaits.h"

namespace Common {

static Task<> WaitFor(TimeSpan span, const Clock* clock, CancelToken token) {
    const auto due = clock->Elapsed() + span;
    co_await PolledWaits::Until([=] { return token.cancelled() || clock->Elapsed() >= due; });
    token.ThrowIfCancelled();
}

Task<> ClockDelay(TimeSpan span, const Clock& clock, CancelToken token) {
    return WaitFor(span, &clock, std::move(token));
}
Task<> RealTimeDelay(TimeSpan span, CancelToken token) {
    return ClockDelay(span, DateTimeProvider::Current(), std::move(token));
}

Task<bool> TryAwait(Task<> task, std::string where) {
    try {
        co_await task;
        co_return true;
    } catch (...) {
        LogFailure(where, std::current_exception());
        co_return false;
    }
}

Task<bool> TryAwaitWithBackoff(Task<> task, std::string where) {
    const bool succeeded = co_await TryAwait(std::move(task), std::move(where));
    if (!succeeded) co_await RealTimeDelay(RetryDelay);
    co_return succeeded;
}

Task<> WhenAll(std::vector<AnyTask> tasks) {
    std::vector<std::exception_ptr> failures;
    for (const auto& task : tasks) {
        co_await task;
        task.state->observed = true;
        if (task.state->failure) failures.push_back(task.state->failure);
    }
    ThrowAggregate(std::move(failures));
}

Task<std::size_t> WhenAny(std::vector<AnyTask> tasks) {
    if (tasks.empty()) throw ArgumentException("There is nothing to wait for.", "tasks");
    struct Race : CoroutineOwner {
        Completion<std::size_t> first;
        Task<> Run(AnyTask task, std::size_t index) {
            co_await task;
            first.Set(index);
        }
    } race; // its destruction ends the remaining waits
    for (std::size_t i = 0; i < tasks.size(); ++i) race.Run(tasks[i], i);
    co_return co_await race.first.task();
}

} // namespace Common
