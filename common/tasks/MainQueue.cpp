#include "common/tasks/MainQueue.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include "common/tasks/PolledWaits.h"
#include "common/tasks/Shutdown.h"
#include "common/tasks/Task.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Common {

using std::chrono::steady_clock;

static std::atomic<MainQueue*> currentQueue = nullptr;
static std::atomic<steady_clock::time_point> workersDue = steady_clock::time_point::max();

struct MainQueue::State {
    struct Job {
        std::move_only_function<void()> work;
        std::move_only_function<void(std::exception_ptr)> done;
    };

    const std::thread::id thread = std::this_thread::get_id();
    CoroutineOwner coroutines;
    PolledWaits polled;
    std::optional<Completion<>> nextRun; // created on demand

    std::mutex mutex; // guards all below
    std::condition_variable jobAdded, jobDone;
    std::deque<std::move_only_function<void()>> posted;
    std::deque<Job> jobs;
    std::vector<std::thread> workers;
    std::size_t busy = 0; // jobs that are not done
    bool stopping = false;

    void Work();
};

MainQueue::MainQueue() : _state(std::make_unique<State>()) {
    MainQueue* none = nullptr;
    if (!currentQueue.compare_exchange_strong(none, this))
        throw InvalidOperationException("There is a main queue already.");
}

MainQueue::~MainQueue() {
    _state->coroutines.EndCoroutines();
    {
        const std::lock_guard lock(_state->mutex);
        _state->stopping = true;
    }
    _state->jobAdded.notify_all();
    workersDue = steady_clock::now() + std::chrono::seconds(1);
    for (auto& worker : _state->workers) worker.join();
    workersDue = steady_clock::time_point::max();
    currentQueue = nullptr;
}

bool IsShutdownOverdue() { return steady_clock::now() >= workersDue.load(); }

MainQueue& MainQueue::Current() {
    auto* queue = currentQueue.load();
    if (!queue) throw InvalidOperationException("There is no main queue.");
    if (queue->_state->thread != std::this_thread::get_id())
        throw InvalidOperationException("Only the main thread runs coroutines and starts workers.");
    return *queue;
}

void MainQueue::Post(std::move_only_function<void()> work) {
    auto* queue = currentQueue.load();
    if (!queue) return;
    const std::lock_guard lock(queue->_state->mutex);
    queue->_state->posted.push_back(std::move(work));
}

void MainQueue::RunOrPost(std::move_only_function<void()> work) {
    const auto* queue = currentQueue.load();
    if (queue && queue->_state->thread == std::this_thread::get_id())
        work();
    else
        Post(std::move(work));
}

void MainQueue::RunAll() {
    _state->polled.Poll();
    if (const auto waited = std::exchange(_state->nextRun, {})) waited->Set();
    for (std::unique_lock lock(_state->mutex); !_state->posted.empty(); lock.lock()) {
        auto work = std::move(_state->posted.front());
        _state->posted.pop_front();
        lock.unlock();
        CatchAndLog("the main queue", work);
        work = nullptr;
    }
}

void MainQueue::StartWorker(std::move_only_function<void()> work,
                            std::move_only_function<void(std::exception_ptr)> done) {
    {
        const std::lock_guard lock(_state->mutex);
        if (_state->busy == _state->workers.size()) _state->workers.emplace_back([this] { _state->Work(); });
        ++_state->busy;
        _state->jobs.emplace_back(std::move(work), std::move(done));
    }
    _state->jobAdded.notify_one();
}

void MainQueue::State::Work() {
    for (std::unique_lock lock(mutex);;) {
        jobAdded.wait(lock, [this] { return stopping || !jobs.empty(); });
        if (jobs.empty()) return;
        auto job = std::move(jobs.front());
        jobs.pop_front();
        lock.unlock();
        std::exception_ptr failure;
        try {
            job.work();
        } catch (...) {
            failure = std::current_exception();
        }
        lock.lock();
        posted.push_back([job = std::move(job), failure = std::move(failure)]() mutable { job.done(failure); });
        if (--busy == 0) jobDone.notify_all();
    }
}

void MainQueue::WaitForWorkers() {
    std::unique_lock lock(_state->mutex);
    _state->jobDone.wait(lock, [this] { return _state->busy == 0; });
}

Task<void> MainQueue::NextRun() const {
    if (!_state->nextRun) _state->nextRun.emplace();
    return _state->nextRun->task();
}

CoroutineOwner& MainQueue::coroutines() const { return _state->coroutines; }

} // namespace Common
