#pragma once
#include "common/tasks/Waits.h"
#include "engine/animation/timeline/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;

/// Polls a condition: immediately, then once per frame or after each `pause`. The wait fails with the condition's
/// exception, with a TimeoutException, or with `Cancelled` if the token is cancelled.
struct TaskHelper {
    static Task<> WaitUntil(std::function<bool()> condition, CancelToken token = {}, TimeSpan pause = {},
                            std::optional<TimeSpan> timeout = {});
    static Task<> WaitWhile(std::function<bool()> condition, CancelToken token = {}, TimeSpan pause = {},
                            std::optional<TimeSpan> timeout = {});
};

/// Completes when the task ends, successfully or not, or throws a TimeoutException. The task itself keeps running.
Task<> WaitUntilFinishedOrTimeoutAsync(AnyTask task, TimeSpan timeout);
/// The task's result or failure, or a TimeoutException.
template <class T> Task<T> WithTimeout(Task<T> task, TimeSpan timeout) {
    co_await WaitUntilFinishedOrTimeoutAsync(task, timeout);
    co_return task.Result();
}

/// Logs the failure of a task that has ended with one.
void TryLogException(const AnyTask& task);
/// A routine that ends with the task. It logs the task's failure.
Routine AsEnumerator(AnyTask task);

/// Plays an animation, which ends with its object.
Task<> PlayAsync(ClipAnimation& animation);

} // namespace Korvane::Client
