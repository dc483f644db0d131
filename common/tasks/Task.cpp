#include "common/tasks/Task.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"

namespace Common {

TaskProgress::~TaskProgress() {
    if (failure && !seen) LogFailure("a task that nobody awaited", failure);
}

void TaskProgress::WakeAtEnd(const CoroutineFrame::Token& waiter) {
    if (waiting.size() == waiting.capacity())
        std::erase_if(waiting, [](const auto& each) { return !*each; }); // those that ended meanwhile
    waiting.push_back(waiter);
}

void TaskProgress::Finish() {
    if (done) return;
    done = true;
    for (auto& waiter : std::exchange(waiting, {}))
        if (*waiter) MainQueue::Post([waiter] { CoroutineFrame::Resume(waiter); });
}

void TaskProgress::Fail(std::exception_ptr error) {
    if (done) return;
    failure = std::move(error);
    Finish();
}

void TaskProgress::Cancel() {
    if (!done) Fail(std::make_exception_ptr(Cancelled()));
}

void TaskProgress::Check() {
    if (!done) throw InvalidOperationException("The task is not done.");
    seen = true;
    if (failure) std::rethrow_exception(failure);
}

} // namespace Common
