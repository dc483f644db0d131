#include "common/tasks/Waits.h"
#include "common/errors/Errors.h"
#include "common/tasks/Clock.h"

namespace Common {

static Task<> WaitFor(TimeSpan span, const Clock* clock, CancelToken token) {
    const auto due = clock->Elapsed() + span;
    do {
        co_await NextFrame();
        token.ThrowIfCancelled();
    } while (clock->Elapsed() < due);
}

Task<> Delay(TimeSpan span, const Clock& clock, CancelToken token) { return WaitFor(span, &clock, std::move(token)); }
Task<> Delay(TimeSpan span, CancelToken token) { return Delay(span, DateTimeProvider::Current(), std::move(token)); }

Task<> WhenAll(std::vector<AnyTask> tasks) {
    std::vector<std::exception_ptr> failures;
    for (const auto& task : tasks) {
        co_await task;
        task.progress->seen = true;
        if (task.progress->failure) failures.push_back(task.progress->failure);
    }
    ThrowTogether(std::move(failures));
}

static Task<> Report(AnyTask task, std::size_t place, Completion<std::size_t> first) {
    co_await task;
    first.Set(place);
}

Task<std::size_t> WhenAny(std::vector<AnyTask> tasks) {
    const Completion<std::size_t> first;
    for (std::size_t i = 0; i < tasks.size(); ++i) Report(tasks[i], i, first);
    return first.task();
}

} // namespace Common
