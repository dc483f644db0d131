#pragma once
#include "common/tasks/Coroutine.h"
#include "common/tasks/MainQueue.h"
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

namespace Common {

/// A task's shared state without its result. It completes only once, and resumes its waiters through the main queue.
struct TaskStateBase {
    bool done = false, observed = false; // observed: the failure was delivered to a caller
    std::exception_ptr failure;
    std::vector<CoroutineFrame::Token> waiters;

    TaskStateBase() = default;
    TaskStateBase(const TaskStateBase&) = delete;
    ~TaskStateBase();
    void AddWaiter(const CoroutineFrame::Token& waiter);
    void Finish();
    void Fail(std::exception_ptr error);
    void Cancel();
    /// Rethrows the task's failure. Throws an InvalidOperationException when the task is not done.
    void ThrowIfFailed();
};
template <class T> struct TaskState : TaskStateBase {
    std::optional<T> value;
};
template <> struct TaskState<void> : TaskStateBase {};

template <class T> struct TaskPromise;

/// The result of an asynchronous operation. A coroutine that returns one starts eagerly and runs to its first
/// suspension. Copies share the result, and any number of coroutines may await it. Main thread only.
template <class T = void> class Task {
public:
    explicit Task(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}

    bool done() const { return _state->done; }
    T Result() const {
        _state->ThrowIfFailed();
        if constexpr (!std::is_void_v<T>) return *_state->value;
    }

    struct Awaiter {
        Task task;
        bool await_ready() const { return task.done(); }
        template <std::derived_from<CoroutineFrame> Promise>
        void await_suspend(std::coroutine_handle<Promise> waiter) const {
            task._state->AddWaiter(waiter.promise().token());
        }
        T await_resume() const { return task.Result(); }
    };
    Awaiter operator co_await() const { return {*this}; }

private:
    friend struct AnyTask;
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> struct TaskReturn {
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
    void return_value(T value) {
        state->value.emplace(std::move(value));
        state->Finish();
    }
    void Abandon() { state->Cancel(); }
};
template <> struct TaskReturn<void> {
    std::shared_ptr<TaskState<void>> state = std::make_shared<TaskState<void>>();
    void return_void() { state->Finish(); }
    void Abandon() { state->Finish(); } // waiters of a void task continue normally
};

template <class T> struct TaskPromise : TaskReturn<T>, CoroutineFrame {
    TaskPromise() : CoroutineFrame(std::coroutine_handle<TaskPromise>::from_promise(*this)) {}
    template <class First, class... Others>
    explicit TaskPromise(First& first, Others&...)
        : CoroutineFrame(std::coroutine_handle<TaskPromise>::from_promise(*this), first) {}
    ~TaskPromise() { this->Abandon(); }

    Task<T> get_return_object() { return Task<T>(this->state); }
    auto initial_suspend() noexcept {
        struct StartEagerly : std::suspend_always {
            void await_suspend(std::coroutine_handle<TaskPromise> self) const noexcept { self.promise().Run(); }
        };
        return StartEagerly();
    }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { this->state->Fail(std::current_exception()); }
};

/// A task that is completed from a callback; only the first result counts. Destroying the last copy without a result
/// cancels the task.
template <class T = void> class Completion {
public:
    template <class... Value> void Set(Value&&... value) const {
        if (_setter->state->done) return;
        if constexpr (!std::is_void_v<T>) _setter->state->value.emplace(std::forward<Value>(value)...);
        _setter->state->Finish();
    }
    void Fail(std::exception_ptr failure) const { _setter->state->Fail(std::move(failure)); }
    Task<T> task() const { return Task<T>(_setter->state); }

private:
    struct Setter {
        std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
        ~Setter() { state->Cancel(); }
    };
    std::shared_ptr<Setter> _setter = std::make_shared<Setter>();
};

/// Runs a plain blocking function on a worker.
template <class F, class T = std::invoke_result_t<F&>> Task<T> RunOnWorker(F work) {
    static_assert(
        !requires(T result) { result.operator co_await(); },
        "coroutines live on the main thread: let the worker call the blocking form");
    auto state = std::make_shared<TaskState<T>>();
    MainQueue::Current().StartWorker(
        [state, work = std::move(work)]() mutable {
            if constexpr (std::is_void_v<T>)
                work();
            else
                state->value.emplace(work());
        },
        [state](std::exception_ptr failure) { failure ? state->Fail(std::move(failure)) : state->Finish(); });
    return Task<T>(state);
}

} // namespace Common

/// Applies to every coroutine that returns a Task. For a member function, the first argument is the object.
template <class T, class... Args> struct std::coroutine_traits<Common::Task<T>, Args...> {
    using promise_type = Common::TaskPromise<T>;
    static_assert(Common::CoroutineCheck<Args...>::passed);
};
