#pragma once
#include "common/tasks/Waits.h"
#include <optional>

namespace Common {

/// Runs blocking functions on workers, one at a time. Each starts after the previous one's waiters have resumed.
class SerialQueue {
public:
    template <class F, class T = std::invoke_result_t<F&>> Task<T> Run(F work) {
        auto task = RunAfter<F, T>(_last, std::move(work));
        _last = task;
        return task;
    }

private:
    template <class F, class T> static Task<T> RunAfter(std::optional<AnyTask> previous, F work) {
        if (previous) co_await *previous;
        co_return co_await RunOnWorker(std::move(work));
    }
    std::optional<AnyTask> _last;
};

} // namespace Common
