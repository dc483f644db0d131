#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

/// Waits for one of several actions, such as a dialog's buttons. The first one counts.
template <class T> class ActionWaiter {
public:
    std::function<void()> CreateWaitableAction(T expectedResult) const {
        return [answer = _answer, expectedResult = std::move(expectedResult)] { answer.Set(expectedResult); };
    }
    Task<T> WaitForActionInvocationAsync() const { return _answer.task(); }

private:
    Completion<T> _answer;
};

} // namespace Korvane::Client
