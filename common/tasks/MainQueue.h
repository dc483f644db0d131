#pragma once
#include <exception>
#include <functional>
#include <memory>

namespace Common {

template <class T> class Task;
class CoroutineOwner;

/// What the main thread does besides drawing frames: it resumes coroutines and runs what other threads hand to it. The
/// app's world owns one, each test makes its own, and the one alive is current. Services outlive it.
class MainQueue {
public:
    MainQueue();
    /// Waits for the workers. Coroutines that still wait are ended, and what was posted is dropped.
    ~MainQueue();
    MainQueue(const MainQueue&) = delete;

    /// Throws on every thread but the main one.
    static MainQueue& Current();

    /// Hands work to the main thread. Any thread may do that. Without a queue, when all is over, nothing happens.
    static void Post(std::move_only_function<void()> work);

    /// The same, but does it at once when this is the main thread.
    static void RunHere(std::move_only_function<void()> work);

    /// Once in each frame: wakes who waited for it, then runs what was posted, what is posted meanwhile included.
    void RunAll();

    /// Runs `work` on a worker, then `done` here, with what `work` threw. There is a worker for everybody who asks, so
    /// they may wait for each other. Both functions are destroyed here.
    void StartWorker(std::move_only_function<void()> work, std::move_only_function<void(std::exception_ptr)> done);

    /// Blocks until no worker is busy. For tests that move time by hand: time must not pass while a worker answers.
    void WaitForWorkers();

    /// Ends at the beginning of the next `RunAll`.
    Task<void> NextRun() const;

    /// Owns the coroutines that belong to nobody else.
    CoroutineOwner& coroutines() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Common
