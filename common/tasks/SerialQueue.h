#pragma once
#include "common/tasks/Waits.h"
#include <optional>

namespace Common {

/// Runs blocking functions on workers, one at a time. Each starts after the previous one's waiters have resumed.
class SerialQueue {
public:
    template <class F, class T = std::invoke_result_t<F&>> Task<T> Run(F work) {
        return Append(RunAfter<F, T>(_last, std::move(work)));
    }
    /// Reads something that the functions in `writers` may change, without delaying them: it starts when they have
    /// ended, and is repeated if others were added meanwhile. So the result is never older than one of theirs.
    template <class F, class T = std::invoke_result_t<F&>> Task<T> RunBeside(const SerialQueue& writers, F read) {
        return Append(RunWhenIdle<F, T>(_last, &writers, std::move(read)));
    }

private:
    template <class T> Task<T> Append(Task<T> task) {
        _last = task;
        ++_count;
        return task;
    }
    template <class F, class T> static Task<T> RunAfter(std::optional<AnyTask> previous, F work) {
        if (previous) co_await *previous;
        co_return co_await RunOnWorker(std::move(work));
    }
    template <class F, class T>
    static Task<T> RunWhenIdle(std::optional<AnyTask> previous, const SerialQueue* writers, F read) {
        if (previous) co_await *previous;
        while (true) {
            while (writers->_last && !writers->_last->state->done) co_await AnyTask(*writers->_last);
            const auto count = writers->_count;
            auto result = co_await RunOnWorker(read);
            if (writers->_count == count) co_return result;
        }
    }
    std::optional<AnyTask> _last;
    std::size_t _count = 0;
};

} // namespace Common
