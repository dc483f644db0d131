#include "common/tasks/Task.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"

namespace Common {

TaskStateBase::~TaskStateBase() {
    if (failure && !observed) LogFailure("an unobserved task", failure);
}

void TaskStateBase::AddWaiter(const CoroutineFrame::Token& waiter) {
    if (waiters.size() == waiters.capacity())
        std::erase_if(waiters, [](const auto& each) { return !*each; }); // drop destroyed coroutines
    waiters.push_back(waiter);
}

void TaskStateBase::Finish() {
    if (done) return;
    done = true;
    for (auto& waiter : std::exchange(waiters, {}))
        if (*waiter) MainQueue::Post([waiter] { CoroutineFrame::Resume(waiter); });
}

void TaskStateBase::Fail(std::exception_ptr error) {
    if (done) return;
    failure = std::move(error);
    Finish();
}

void TaskStateBase::Cancel() {
    if (!done) Fail(std::make_exception_ptr(Cancelled()));
}

void TaskStateBase::ThrowIfFailed() {
    if (!done) throw InvalidOperationException("The task is not done.");
    observed = true;
    if (failure) std::rethrow_exception(failure);
}

} // namespace Common
