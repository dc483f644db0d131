#pragma once
#include <exception>
#include <functional>
#include <memory>

namespace Common {

template <class T> class Task;
class CoroutineOwner;

/// The main thread's work queue and the worker thread pool. It resumes coroutines and runs work posted by other
/// threads. Only one exists at a time: the app's world owns one, and each test creates its own. Services outlive it.
class MainQueue {
public:
    MainQueue();
    /// Joins the workers. Suspended coroutines are destroyed and posted work is dropped.
    ~MainQueue();
    MainQueue(const MainQueue&) = delete;

    /// Throws on every thread but the main one.
    static MainQueue& Current();

    /// Queues work for the main thread. Thread-safe. Does nothing when there is no queue, as after shutdown.
    static void Post(std::move_only_function<void()> work);

    /// Runs the work immediately on the main thread; posts it from any other.
    static void RunOrPost(std::move_only_function<void()> work);

    /// Call once per frame: completes `NextRun`, then runs posted work until the queue is empty.
    void RunAll();

    /// Runs `work` on a worker, then `done` on the main thread with the exception, if any. The pool grows on demand, so
    /// jobs may wait for each other. Both functions are destroyed on the main thread.
    void StartWorker(std::move_only_function<void()> work, std::move_only_function<void(std::exception_ptr)> done);

    /// Blocks until no worker is busy. For tests with a manual clock, which must not advance while a job runs.
    void WaitForWorkers();

    /// Completes at the start of the next `RunAll`.
    Task<void> NextRun() const;

    /// Owns the coroutines that have no other owner.
    CoroutineOwner& coroutines() const;

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace Common
