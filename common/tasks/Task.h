#pragma once
#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include "common/json/TypeName.h"
#include <concepts>
#include <coroutine>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace Common {

/// Work for the main thread. Any thread may post; the frame runs the queue until it is empty.
namespace MainQueue {
void Post(std::function<void()> work);
void RunAll();
/// Runs a function on a worker. What it posts at its end comes before `WaitForWorkers` returns.
void StartWorker(std::function<void()> work);
/// Blocks until no worker is busy. For tests that move time by hand: time must not pass while a worker answers.
void WaitForWorkers();
} // namespace MainQueue

class CoroutineOwner;

/// One living coroutine. Whoever will resume it keeps the token, for its owner may end it first.
class CoroutineFrame {
public:
    using Token = std::shared_ptr<CoroutineFrame*>;
    CoroutineFrame(std::coroutine_handle<> handle, CoroutineOwner* owner);
    ~CoroutineFrame();
    CoroutineFrame(const CoroutineFrame&) = delete;

    const Token& token() const { return _token; }
    /// Closes its scopes: now, or at its next wait when it is the one that runs.
    void End();
    /// Ends with this one too.
    void AddHost(CoroutineOwner& host);
    static void Resume(const Token& token);

private:
    std::coroutine_handle<> _handle;
    CoroutineOwner *_owner, *_host = nullptr;
    Token _token;
    bool _running = false, _ends = false;
};

/// A coroutine that is a member of a class derived from this one, or takes a reference to one as its first argument,
/// ends with it: its scopes close at the next `EndCoroutines`. Who awaits its end goes on, who awaits a result gets
/// `Cancelled`.
class CoroutineOwner {
public:
    CoroutineOwner() = default;
    CoroutineOwner(const CoroutineOwner&) = delete;
    virtual ~CoroutineOwner() { EndCoroutines(); }
    void EndCoroutines();

protected:
    void StopResuming() { _resumes = false; }

private:
    friend class CoroutineFrame;
    std::vector<CoroutineFrame*> _coroutines;
    bool _resumes = true;
};

template <class T> struct TaskState {
    struct Nothing {};
    std::optional<std::conditional_t<std::is_void_v<T>, Nothing, T>> value;
    std::exception_ptr failure;
    bool awaited = false;
    std::vector<std::function<void()>> waiting;

    bool done() const { return value || failure; }
    void Finish() {
        for (auto& resume : std::exchange(waiting, {})) MainQueue::Post(std::move(resume));
    }
    void Fail(std::exception_ptr error) {
        if (done()) return;
        failure = std::move(error);
        Finish();
    }
    ~TaskState() {
        if (failure && !awaited) LogFailure("a task that nobody awaited", failure);
    }
};

/// The result of work that may take longer than this frame. A coroutine that returns one runs at once up to its first
/// real wait. Copies share the result, and any number may await it. Main thread only.
template <class T = void> class Task {
public:
    struct promise_type;
    explicit Task(std::shared_ptr<TaskState<T>> state) : _state(std::move(state)) {}

    bool done() const { return _state->done(); }
    T Result() const {
        _state->awaited = true;
        if (_state->failure) std::rethrow_exception(_state->failure);
        if constexpr (!std::is_void_v<T>) return *_state->value;
    }

    struct Awaiter {
        std::shared_ptr<TaskState<T>> state;
        bool await_ready() const { return state->done(); }
        template <std::derived_from<CoroutineFrame> Promise>
        void await_suspend(std::coroutine_handle<Promise> waiter) const {
            state->awaited = true;
            state->waiting.push_back([token = waiter.promise().token()] { CoroutineFrame::Resume(token); });
        }
        T await_resume() const { return Task(state).Result(); }
    };
    Awaiter operator co_await() const { return {_state}; }

private:
    std::shared_ptr<TaskState<T>> _state;
};

template <class T> struct TaskReturn {
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
    template <class U> void return_value(U&& value) {
        state->value.emplace(std::forward<U>(value));
        state->Finish();
    }
    /// The owner has ended before there was a result.
    void Abandon() { state->Fail(std::make_exception_ptr(Cancelled())); }
};
template <> struct TaskReturn<void> {
    std::shared_ptr<TaskState<void>> state = std::make_shared<TaskState<void>>();
    void return_void() {
        if (state->done()) return;
        state->value.emplace();
        state->Finish();
    }
    /// Who only waits for the end goes on.
    void Abandon() { return_void(); }
};

template <class T> struct Task<T>::promise_type : TaskReturn<T>, CoroutineFrame {
    promise_type() : CoroutineFrame(std::coroutine_handle<promise_type>::from_promise(*this), nullptr) {}
    template <std::derived_from<CoroutineOwner> Owner, class... Args>
    explicit promise_type(Owner& owner, Args&&...)
        : CoroutineFrame(std::coroutine_handle<promise_type>::from_promise(*this),
                         const_cast<std::remove_const_t<Owner>*>(&owner)) {}
    template <class Self, class... Args>
        requires(!std::derived_from<Self, CoroutineOwner>)
    explicit promise_type(Self& self, Args&&...) : promise_type() {
        if constexpr (requires { self.shared_from_this(); }) _self = self.shared_from_this();
    }
    ~promise_type() { this->Abandon(); }

    Task get_return_object() { return Task(this->state); }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { this->state->Fail(std::current_exception()); }

private:
    std::shared_ptr<const void> _self; // a plain object lives until its coroutines have ended
};

/// A result that a callback sets; the first one counts. When its last copy goes without one, who waits is cancelled.
template <class T = void> class Completion {
public:
    template <class... Value> void Set(Value&&... value) const {
        if (_setter->state->done()) return;
        _setter->state->value.emplace(std::forward<Value>(value)...);
        _setter->state->Finish();
    }
    void Fail(std::exception_ptr failure) const { _setter->state->Fail(std::move(failure)); }
    Task<T> task() const { return Task<T>(_setter->state); }

private:
    struct Setter {
        std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
        ~Setter() { state->Fail(std::make_exception_ptr(Cancelled())); }
    };
    std::shared_ptr<Setter> _setter = std::make_shared<Setter>();
};

/// Runs a plain blocking function on a worker.
template <class F, class T = std::invoke_result_t<F>> Task<T> RunOnWorker(F work) {
    Completion<T> completion;
    auto task = completion.task();
    MainQueue::StartWorker([work = std::move(work), completion = std::move(completion)]() mutable {
        std::function<void(const Completion<T>&)> report;
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                report = [](const auto& result) { result.Set(); };
            } else {
                report = [value = work()](const auto& result) { result.Set(value); };
            }
        } catch (...) {
            report = [failure = std::current_exception()](const auto& result) { result.Fail(failure); };
        }
        MainQueue::Post([report = std::move(report), completion = std::move(completion)] { report(completion); });
    });
    return task;
}

/// Ends after so many seconds of real time, which tests move by hand.
Task<> Delay(double seconds);
void AdvanceDelays(double seconds);

} // namespace Common

/// Every coroutine that returns a Task passes here, with the object whose member it is first.
template <class T, class Self, class... Args> struct std::coroutine_traits<Common::Task<T>, Self, Args...> {
    static_assert(!std::is_reference_v<Self> || !Common::IsLambda<std::remove_cvref_t<Self>>(),
                  "a lambda is gone before its coroutine ends: make it static, [](...) static -> Task<>");
    using promise_type = typename Common::Task<T>::promise_type;
};
