#pragma once
#include "common/tasks/Waits.h"

namespace Engine {

using namespace Common;
class Component;

// ---- what a routine can wait for, besides `NextFrame()`, tasks and other routines

struct EndOfFrame {}; // after drawing
struct Seconds {      // game time; resumes in the first frame in which it has elapsed
    double seconds;
};
/// Polled once a frame, starting with the next, until it returns true. Waits on other clocks build on it.
struct Until {
    std::function<bool()> due;
};

struct RoutineState;

/// A started routine. Stopping one that has ended does nothing.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineState> state) : _state(std::move(state)) {}
    bool running() const;
    /// Unwinds the routine: immediately, or at its next wait if it is currently executing.
    void Stop() const;

private:
    friend class Routine;
    friend struct RoutineAwaiter;
    std::shared_ptr<RoutineState> _state;
};

/// A frame-driven coroutine. It does nothing until a component starts it, and ends with that component:
///
///     Routine Blink() {
///         for (;;) {
///             SetVisible(!visible());
///             co_await Seconds{0.5};
///         }
///     }
///     _blinking = Start(Blink());
class [[nodiscard("a routine runs only when a component starts it")]] Routine {
public:
    struct promise_type;
    Routine(Routine&& other) noexcept : _state(std::exchange(other._state, nullptr)) {}
    ~Routine();

private:
    friend class Component;
    explicit Routine(std::shared_ptr<RoutineState> state) : _state(std::move(state)) {}
    std::shared_ptr<RoutineState> _state;
};

struct RoutineState {
    enum class Wait { Frame, Condition, EndOfFrame, Routine, Task };
    Wait wait = Wait::Frame;
    std::uint64_t since = 0;             // the frame in which it began to wait
    std::function<bool()> due;           // for a condition
    std::shared_ptr<RoutineState> other; // for a routine
    CoroutineFrame::Token frame;
    Component* host = nullptr;
    bool done = false, failed = false;
    void Fail(); // with the exception that is being handled
};

struct RoutineAwaiter {
    RoutineHandle other;
    bool isChild;
    ~RoutineAwaiter() {
        if (isChild) other.Stop();
    }
    bool await_ready() const { return !other.running(); }
    void await_suspend(std::coroutine_handle<>) const {}
    void await_resume() const;
};

struct Routine::promise_type : CoroutineFrame {
    std::shared_ptr<RoutineState> state = std::make_shared<RoutineState>();

    promise_type() : CoroutineFrame(std::coroutine_handle<promise_type>::from_promise(*this)) {}
    template <class First, class... Others>
    explicit promise_type(First& first, Others&...)
        : CoroutineFrame(std::coroutine_handle<promise_type>::from_promise(*this), first) {}
    ~promise_type() { state->done = true; }

    Routine get_return_object() {
        state->frame = token();
        return Routine(state);
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { state->Fail(); }

    std::suspend_always await_transform(NextFrame) { return WaitFor(RoutineState::Wait::Frame); }
    std::suspend_always await_transform(EndOfFrame) { return WaitFor(RoutineState::Wait::EndOfFrame); }
    std::suspend_always await_transform(Seconds wait);
    std::suspend_always await_transform(Until wait);
    /// Resumes when the other routine finishes or is stopped. Is cancelled if the other one fails.
    RoutineAwaiter await_transform(const RoutineHandle& other) { return Await(other, false); }
    /// Runs a child routine, which stops with this one: `co_await FadeOut();`.
    RoutineAwaiter await_transform(Routine child);
    /// A failed task throws here.
    template <class T> auto await_transform(const Task<T>& task) {
        state->wait = RoutineState::Wait::Task;
        return task.operator co_await();
    }

private:
    RoutineAwaiter Await(const RoutineHandle& other, bool isChild);
    std::suspend_always WaitFor(RoutineState::Wait wait);
};

} // namespace Engine

/// Checks at compile time that the object a Routine is a member of can own coroutines.
template <class... Args> struct std::coroutine_traits<Engine::Routine, Args...> {
    using promise_type = Engine::Routine::promise_type;
    static_assert(Common::CoroutineCheck<Args...>::passed);
};
