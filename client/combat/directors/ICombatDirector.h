#pragma once
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;

/// Presents one battle event, possibly over several seconds. It is constructed on the thread that raised the event;
/// everything else runs on the main thread. Its coroutines end with it.
class ICombatDirector : public CoroutineOwner {
public:
    virtual Task<> ExecuteAsync() = 0;
    /// Called once: after `ExecuteAsync` completes, or when the battle is left before that.
    virtual void Terminate() {}
};

} // namespace Korvane::Client
