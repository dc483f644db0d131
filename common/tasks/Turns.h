#pragma once
#include "common/tasks/Waits.h"
#include <optional>

namespace Common {

/// Runs blocking functions on workers, one after another: each begins when who awaits the one before has its result.
class Turns {
public:
    template <class F, class T = std::invoke_result_t<F&>> Task<T> Run(F work) {
        auto task = RunAfter<F, T>(_last, std::move(work));
        _last = task;
        return task;
    }

private:
    template <class F, class T> static Task<T> RunAfter(std::optional<AnyTask> before, F work) {
        if (before) co_await *before;
        co_return co_await RunOnWorker(std::move(work));
    }
    std::optional<AnyTask> _last;
};

} // namespace Common
