#pragma once
#include "common/tasks/Waits.h"
#include "engine/animation/TimelinePlayer.h"

namespace Korvane::Client {
using namespace Engine;

/// Waits for what nobody announces. The condition is asked now and then once a frame, or only after a pause. What it
/// throws ends the wait. So do a timeout, with a TimeoutException, and a cancelled token, with `Cancelled`.
struct TaskHelper {
    static Task<> WaitUntil(std::function<bool()> condition, CancelToken token = {}, TimeSpan pause = {},
                            std::optional<TimeSpan> timeout = {});
    static Task<> WaitWhile(std::function<bool()> condition, CancelToken token = {}, TimeSpan pause = {},
                            std::optional<TimeSpan> timeout = {});
};

/// Ends with the task, however that ends, or throws a TimeoutException. The task itself goes on.
Task<> WaitUntilFinishedOrTimeoutAsync(AnyTask task, TimeSpan timeout);
/// The task's result or failure, or a TimeoutException.
template <class T> Task<T> WithTimeout(Task<T> task, TimeSpan timeout) {
    co_await WaitUntilFinishedOrTimeoutAsync(task, timeout);
    co_return task.Result();
}

/// A routine that ends with the task. It logs the task's failure.
Routine AsEnumerator(AnyTask task);

/// Plays an animation, which ends with its object.
Task<> PlayAsync(ClipAnimation& animation);

} // namespace Korvane::Client
