#include "common/tasks/Task.h"
#include <atomic>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

namespace Common {

namespace MainQueue {
static std::mutex mutex;
static std::condition_variable idle;
static std::deque<std::function<void()>> queue;
static int busy = 0;

void Post(std::function<void()> work) {
    std::lock_guard lock(mutex);
    queue.push_back(std::move(work));
}

void RunAll() {
    for (;;) {
        std::function<void()> work;
        {
            std::lock_guard lock(mutex);
            if (queue.empty()) return;
            work = std::move(queue.front());
            queue.pop_front();
        }
        Guard("the main queue", work);
    }
}

void StartWorker(std::function<void()> work) {
    {
        std::lock_guard lock(mutex);
        ++busy;
    }
    std::thread([work = std::move(work)]() mutable {
        work();
        work = nullptr;
        std::lock_guard lock(mutex);
        --busy;
        idle.notify_all();
    }).detach();
}

void WaitForWorkers() {
    std::unique_lock lock(mutex);
    idle.wait(lock, [] { return busy == 0; });
}
} // namespace MainQueue

CoroutineFrame::CoroutineFrame(std::coroutine_handle<> handle, CoroutineOwner* owner)
    : _handle(handle), _owner(owner), _token(std::make_shared<CoroutineFrame*>(this)) {
    if (_owner) _owner->_coroutines.push_back(this);
}

CoroutineFrame::~CoroutineFrame() {
    *_token = nullptr;
    if (_owner) std::erase(_owner->_coroutines, this);
    if (_host) std::erase(_host->_coroutines, this);
}

void CoroutineFrame::AddHost(CoroutineOwner& host) {
    if (&host != _owner) (_host = &host)->_coroutines.push_back(this);
}

void CoroutineFrame::Resume(const Token& token) {
    auto* frame = *token;
    if (!frame || (frame->_owner && !frame->_owner->_resumes) || (frame->_host && !frame->_host->_resumes)) return;
    frame->_running = true;
    frame->_handle.resume();
    if (!*token) return;
    frame->_running = false;
    if (frame->_ends) frame->End();
}

void CoroutineFrame::End() {
    if (_running)
        _ends = true;
    else
        _handle.destroy();
}

void CoroutineOwner::EndCoroutines() {
    while (!_coroutines.empty()) _coroutines.back()->End();
}

static double now = 0;
static std::multimap<double, Completion<>> delays;

Task<> Delay(double seconds) { return delays.emplace(now + seconds, Completion<>())->second.task(); }

void AdvanceDelays(double seconds) {
    now += seconds;
    while (!delays.empty() && delays.begin()->first <= now) delays.extract(delays.begin()).mapped().Set();
}

} // namespace Common
