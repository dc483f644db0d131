#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

/// Shows one thing that has happened in a battle, and may take seconds for it. It is made on the thread on which that
/// happened; everything else runs on the main thread. Its coroutines end with it.
class ICombatDirector : public CoroutineOwner {
public:
    virtual Task<> ExecuteAsync() = 0;
    /// Once, after the end of `ExecuteAsync`, or when the battle is left before that.
    virtual void Terminate() {}
};

} // namespace Korvane::Client
